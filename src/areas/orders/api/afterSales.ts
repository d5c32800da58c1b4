import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { AfterSales, AfterSalesDetail, RefundDecision, ReturnReview } from '../records/afterSales'

export type AfterSalesFilter = Page & { descs?: 'create_time'; searchValue?: string }

/** What customers want back without returning anything. */
export const getRefundMoneyOrder = (params: AfterSalesFilter) =>
  restRequest<PagedReply<AfterSales>>({ url: '/mall/afterSales/page/refundMoney', params, shop: shownShopId })

export const getRefundGoodsLists = (params: AfterSalesFilter) =>
  restRequest<PagedReply<AfterSales>>({ url: '/mall/afterSales/page/refundGoods', params, shop: shownShopId })

export const getAfterSales = (id: string) =>
  restRequest<AfterSalesDetail | null>({ url: path`/mall/afterSales/${id}` })

/** The same behind the user's back, for the token of his decision. */
export const afterSalesDetail = (id: string) =>
  restRequest<AfterSalesDetail | null>({ url: path`/mall/afterSales/${id}`, quiet: true })

export const orderRefundsHandler = (requestToken: string, data: RefundDecision) =>
  restRequest({ url: '/mall/orderrefunds/handler', method: 'POST', params: { requestToken }, data })

export const refundsProductHandler = (data: ReturnReview, requestToken: string) =>
  restRequest({ url: '/mall/refundsProduct/handler', method: 'POST', params: { requestToken }, data })
