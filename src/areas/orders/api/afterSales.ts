import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { AfterSales, AfterSalesDetail, RefundDecision, ReturnReview } from '../records/afterSales'

export type AfterSalesFilter = Page & { descs?: 'create_time'; searchValue?: string }

/** A case in which the customer wants money back and returns nothing. */
type RefundWithoutReturn = AfterSales

export const getRefundMoneyOrder = (
  params: AfterSalesFilter,
): Promise<ReplyEnvelope<PagedReply<RefundWithoutReturn>>> =>
  restRequest({ url: '/mall/afterSales/page/refundMoney', params, shop: shownShopId })

/** A case in which the customer returns goods to get money back. */
type RefundWithReturn = AfterSales

export const getRefundGoodsLists = (
  params: AfterSalesFilter,
): Promise<ReplyEnvelope<PagedReply<RefundWithReturn>>> =>
  restRequest({ url: '/mall/afterSales/page/refundGoods', params, shop: shownShopId })

export const getAfterSales = (afterSalesId: string): Promise<ReplyEnvelope<AfterSalesDetail | null>> =>
  restRequest({ url: path`/mall/afterSales/${afterSalesId}` })

/** The same behind the user's back, for the token of his decision. */
export const afterSalesDetail = (afterSalesId: string): Promise<ReplyEnvelope<AfterSalesDetail | null>> =>
  restRequest({ url: path`/mall/afterSales/${afterSalesId}`, quiet: true })

export const orderRefundsHandler = (
  requestToken: string,
  decision: RefundDecision,
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderrefunds/handler', method: 'POST', params: { requestToken }, data: decision })

export const refundsProductHandler = (
  review: ReturnReview,
  requestToken: string,
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/refundsProduct/handler', method: 'POST', params: { requestToken }, data: review })
