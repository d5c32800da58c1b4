import { unwrap } from '@/api/reply'
import { useOpenerData, usePage } from '@/platform/router'
import { getCustomerDetail } from './api/healthServiceApi'

/**
 * Returns a function that provides the customer's name. The page that opened this one passes the name. After a page reload, the
 * name is loaded from the health file.
 */
export function useFileCustomerName(): () => Promise<string | null | undefined> {
  const { id, realName } = usePage().query
  const name = useOpenerData<string>() ?? realName
  return async () => name ?? (id ? (await unwrap(getCustomerDetail(id)))?.realName : undefined)
}
