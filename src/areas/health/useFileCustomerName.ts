import { unwrap } from '@/api/reply'
import { useOpenerData, usePage } from '@/platform/router'
import { getCustomerDetail } from './api/healthServiceApi'

/** The name of the customer whose file the page is about: the page below knows it, and after a reload the file does. */
export function useFileCustomerName(): () => Promise<string | null | undefined> {
  const { id, realName } = usePage().query
  const name = useOpenerData<string>() ?? realName
  return async () => name ?? (id ? (await unwrap(getCustomerDetail(id)))?.realName : undefined)
}
