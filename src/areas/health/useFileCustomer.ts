import { unwrap } from '@/api/reply'
import { usePage, useTrustedQuery } from '@/platform/router'
import { getCustomerDetail } from './api/healthServiceApi'

/**
 * Returns functions that load the customer's name and account id. The page's address contains the id of the customer's health file.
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
    /**
     * If a link has opened the page, reads the account from the health file. The link could contain the account of another
     * customer, who could then read the new record.
     */
    loadUserId: async () => (isFromLink ? ((await loadFile())?.userId ?? undefined) : userId),
  }
}
