import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderSettlement } from '../records/settlement'

export interface SettlementFilter {
  settlementStatus: string
  /** An order's number, or its buyer's phone or name. */
  searchKey: string
  shopId?: string
}

export const getPages = (
  params: Page & SettlementFilter,
): Promise<ReplyEnvelope<PagedReply<OrderSettlement> | null>> =>
  restRequest({ url: '/mall/orderinfo/orderSettlementInfos', params })

/** What all orders that are found come to, whatever the page. */
export const getOrderinfoOrderSettlementInfosSum = (
  params: Page & SettlementFilter,
): Promise<ReplyEnvelope<string | number | null>> =>
  restRequest({ url: '/mall/orderinfo/orderSettlementInfosSum', params })
