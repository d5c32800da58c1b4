import { unwrap } from '@/api/reply'
import { useFormSubtitle } from '@/components/forms/useFormSubtitle'
import { useOpenerData } from '@/platform/router'
import { getUserInfo } from './api/customers'

/**
 * Returns the name of a customer for the subtitle of a form. Usually, the page that opened the form passes the name. After a
 * reload, the name is loaded from the back end.
 */
export const useCustomerName = (id: string) =>
  useFormSubtitle(useOpenerData<string>(), async () =>
    id ? (await unwrap(getUserInfo(id)))?.nickName : undefined,
  )
