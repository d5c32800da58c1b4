import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderSettlement } from '../records/settlement'

export interface SettlementFilter {
  settlementStatus: string
  /** Order number, or the customer's phone number or name. */
  searchKey: string
  shopId?: string
}

export const getPages = (
  params: Page & SettlementFilter,
): Promise<ReplyEnvelope<PagedReply<OrderSettlement> | null>> =>
  restRequest({ url: '/mall/orderinfo/orderSettlementInfos', params })

/** Loads the total settlement amount of all orders that match the filter, not only of one page. */
export const getOrderinfoOrderSettlementInfosSum = (
  params: Page & SettlementFilter,
): Promise<ReplyEnvelope<string | number | null>> =>
  restRequest({ url: '/mall/orderinfo/orderSettlementInfosSum', params })
