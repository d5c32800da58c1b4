import { request } from '@/api/layers'

/** How many of a shop's orders wait: for payment, for shipment, for receipt and for a review. */
export type OrderCounts = readonly [toPay: number, toShip: number, toReceive: number, toReview: number]

export const getCountAll = (data: { shopId: string; orderType: 1 }) =>
  request<OrderCounts>({ url: '/mall/orderinfo/countAll', data })

/** The same for catering orders. */
export const getFoundCountAll = (data: { shopId: string; orderType: 7 }) =>
  request<OrderCounts>({ url: '/mall/foodOrderInfo/count', data })

/** What customers have paid, for a shop or for all. */
export const getPaymentpriceSum = (data: { isPay: 1; shopId?: string }) =>
  request<number | null>({ url: '/mall/orderinfo/paymentprice/sum', data })
