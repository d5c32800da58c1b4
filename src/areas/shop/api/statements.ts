import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** A statement of the amount that the platform owes a shop for several orders. */
export interface OrderStatement {
  id: string
  name?: string
  /** 0 and 1: under review, 2: to be confirmed by the shop, 3: waiting for payment, 4: paid. */
  applyStatus?: number | string
  orderNum?: number
  totalAmount?: number | string
  createTime?: string
}

export interface StatementOrder {
  orderNo: string
  /** Type code of the order, e.g. 7: meal, 31: group meal. */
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
    shop: requireSingleShopId,
  })

export const getOrderStatementFinishListPage = (
  params: Page,
): Promise<ReplyEnvelope<PagedReply<OrderStatement>>> =>
  restRequest({
    url: '/mall/orderStatement/finishList/page',
    params,
    shop: requireSingleShopId,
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
    shop: requireSingleShopId,
  })

/** Confirms a statement or leaves it unconfirmed, and sends the shop's invoice. */
export const orderStatementConfirm = (data: {
  orderStatementId: string
  isConfirm: boolean
  invoice: unknown
}) => restRequest({ url: '/mall/orderStatement/confirm', method: 'POST', data, shop: requireSingleShopId })
