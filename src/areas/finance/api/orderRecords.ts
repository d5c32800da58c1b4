import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { BillingRecord, CardKind, BillingCancellation } from '../records/billing'

export { getUserCardUseInfo_java as getRecjargerCard } from '@/areas/counter/api/heldCards'

export interface BillingFilter {
  type: 1 | 2 | 3 | 4
  /** Kind of card. Only used if `type` is 3 (cards). Empty for all kinds. */
  cardType?: CardKind
}

/**
 * Loads the orders billed at the counter of the current shop. Fails if several shops are selected, because the records don't show
 * which shop they belong to.
 */
export const getPage = (
  params: Page & BillingFilter,
): Promise<ReplyEnvelope<PagedReply<BillingRecord> | null>> =>
  restRequest({ url: '/mall/order-record', params, shop: requireSingleShopId })

export const recordCancel = (data: BillingCancellation): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/order-record/cancel', method: 'POST', data })
