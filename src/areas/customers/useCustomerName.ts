import { unwrap } from '@/api/reply'
import { useFormSubtitle } from '@/components/forms/useFormSubtitle'
import { useOpenerData } from '@/platform/router'
import { getUserInfo } from './api/customers'

/** The customer whom a form is about: lists hand his name over. */
export const useCustomerName = (id: string) =>
  useFormSubtitle(useOpenerData<string>(), async () =>
    id ? (await unwrap(getUserInfo(id)))?.nickName : undefined,
  )
