import { unwrap } from '@/api/reply'
import { useFormSubtitle } from '@/components/forms/useFormSubtitle'
import { useOpenerData } from '@/platform/router'
import { getUserInfo } from './api/customers'

/**
 * Returns the subtitle of a form about a customer, usually the text that the opening page has passed. After a reload, the back
 * end returns the customer's name.
 */
export const useCustomerSubtitle = (id: string) =>
  useFormSubtitle(useOpenerData<string>(), async () =>
    id ? (await unwrap(getUserInfo(id)))?.nickName : undefined,
  )
