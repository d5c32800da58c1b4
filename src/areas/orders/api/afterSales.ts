import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { AfterSales, AfterSalesDetail, RefundDecision, ReturnReview } from '../records/afterSales'

export type AfterSalesFilter = Page & { descs?: 'create_time'; searchValue?: string }

/** Refund request in which the customer keeps the goods or hasn't received them. */
type RefundWithoutReturn = AfterSales

export const getRefundMoneyOrder = (
  params: AfterSalesFilter,
): Promise<ReplyEnvelope<PagedReply<RefundWithoutReturn>>> =>
  restRequest({ url: '/mall/afterSales/page/refundMoney', params, shop: shownShopId })

/** Refund request in which the customer returns the goods. */
type RefundWithReturn = AfterSales

export const getRefundGoodsLists = (
  params: AfterSalesFilter,
): Promise<ReplyEnvelope<PagedReply<RefundWithReturn>>> =>
  restRequest({ url: '/mall/afterSales/page/refundGoods', params, shop: shownShopId })

export const getAfterSales = (afterSalesId: string): Promise<ReplyEnvelope<AfterSalesDetail | null>> =>
  restRequest({ url: path`/mall/afterSales/${afterSalesId}` })

/** Loads a refund request. If this fails, the user doesn't see an error message. */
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
