import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** What the platform owes a shop for a number of its orders. */
export interface OrderStatement {
  id: string
  name?: string
  /** 0 and 1 are under review, 2 is the shop's to confirm, 3 awaits the payment, 4 is paid. */
  applyStatus?: number | string
  orderNum?: number
  totalAmount?: number | string
  createTime?: string
}

export interface StatementOrder {
  orderNo: string
  /** 7 is a meal, 31 one of a group. */
  orderType?: number | string
  createTime?: string
  settlementAmount?: number | string
  refundAmount?: number | string | null
  goods?: { goodsName: string }[] | null
}

export const getOrderStatementPage = (params: Page): Promise<ReplyEnvelope<PagedReply<OrderStatement>>> =>
  restRequest({
    url: '/mall/orderStatement/list/page',
    params,
    shop: currentShopId,
  })

/** Those that are over. */
export const getOrderStatementFinishListPage = (
  params: Page,
): Promise<ReplyEnvelope<PagedReply<OrderStatement>>> =>
  restRequest({
    url: '/mall/orderStatement/finishList/page',
    params,
    shop: currentShopId,
  })

export const getOrderStatementDetail = (
  id: string,
): Promise<
  ReplyEnvelope<{
    totalOrderAmount?: number | string
    orderNum?: number
    orders?: StatementOrder[] | null
  } | null>
> =>
  restRequest({
    url: path`/mall/orderStatement/detail/${id}`,
    method: 'POST',
    writes: false,
    shop: currentShopId,
  })

/** The shop says whether a statement is right, and hands in its invoice. */
export const orderStatementConfirm = (data: {
  orderStatementId: string
  isConfirm: boolean
  invoice: unknown
}) => restRequest({ url: '/mall/orderStatement/confirm', method: 'POST', data, shop: currentShopId })
