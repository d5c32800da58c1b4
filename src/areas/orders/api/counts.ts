import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'

/** How many of a shop's orders wait: for payment, for shipment, for receipt and for a review. */
export type OrderCounts = readonly [toPay: number, toShip: number, toReceive: number, toReview: number]

export const getCountAll = (data: { shopId: string; orderType: 1 }) =>
  request<OrderCounts>({ url: '/mall/orderinfo/countAll', data })

/** The same for catering orders. */
export const getFoundCountAll = (data: { shopId: string; orderType: 7 }) =>
  request<OrderCounts>({ url: '/mall/foodOrderInfo/count', data })

/** The group meals that wait for a shop, as the `total` of their list: nothing counts them. */
export const getWaitingMeals = (shopId: string) =>
  request<PagedReply<unknown>>({
    url: '/tvxmall/foodOrderInfo/page',
    params: { current: 1, size: 1, status: 1, shopId, orderTag: 31 },
  })

/** What customers have paid, for a shop or for all. */
export const getPaymentpriceSum = (data: { isPay: 1; shopId?: string }) =>
  request<number | null>({ url: '/mall/orderinfo/paymentprice/sum', data })
