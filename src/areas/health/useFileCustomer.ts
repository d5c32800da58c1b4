import { unwrap } from '@/api/reply'
import { usePage, useTrustedQuery } from '@/platform/router'
import { getCustomerDetail } from './api/healthServiceApi'

/**
 * Returns functions that provide the name and the account of the customer to whom the health file in the page's address belongs.
 * `openerName` is the name that the previous page has passed.
 */
export function useFileCustomer(openerName: string | null | undefined) {
  const {
    isFromLink,
    query: { id, userId },
  } = usePage()
  const name = openerName ?? useTrustedQuery().realName
  const loadFile = async () => (id ? unwrap(getCustomerDetail(id)) : undefined)
  return {
    loadName: async () => name ?? (await loadFile())?.realName,
    /** A link could contain the account of another customer, who could then read the new record. So the file's account is used. */
    loadUserId: async () => (isFromLink ? ((await loadFile())?.userId ?? undefined) : userId),
  }
}
