import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { BillingRecord, CardKind, BillingCancellation } from '../records/billing'

export { getUserCardUseInfo_java as getRecjargerCard } from '@/areas/counter/api/heldCards'

export interface BillingFilter {
  type: 1 | 2 | 3 | 4
  /** For cards alone; empty for all of them. */
  cardType?: CardKind
}

/** What the counter of the shop that is worked in has billed: the records of several wouldn't say whose they are. */
export const getPage = (
  params: Page & BillingFilter,
): Promise<ReplyEnvelope<PagedReply<BillingRecord> | null>> =>
  restRequest({ url: '/mall/order-record', params, shop: currentShopId })

export const recordCancel = (data: BillingCancellation): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/order-record/cancel', method: 'POST', data })
