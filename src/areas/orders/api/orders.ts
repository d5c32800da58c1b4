import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { OrderInfo, OrderItem } from '../records/orderInfo'

type Orders = PagedReply<OrderInfo>

export interface OrderFilter {
  descs?: 'create_time'
  orderNo?: string
  /** Status of the orders. To find unpaid orders, send the text "0" instead of the number. */
  status?: number | '0'
  orderType?: number
  platformOrderType?: 1
  orderTag?: 31
  shopId?: string
  userId?: string
  appraisesStatus?: 0
}

export const getPage = (params: OrderFilter & Partial<Page>): Promise<ReplyEnvelope<Orders>> =>
  restRequest({ url: '/mall/orderinfo/page', params })

/** Order that the shop has to accept before processing it, e.g. for a meal. */
type MealOrAcceptFirstOrder = OrderInfo

export const gettvxPage = (
  params: OrderFilter & Page,
): Promise<ReplyEnvelope<PagedReply<MealOrAcceptFirstOrder>>> =>
  restRequest({ url: '/tvxmall/foodOrderInfo/page', params })

/** Order that the customer collects at a pickup point. */
type PickUpPointOrderInfo = OrderInfo

export const getTuanPage = (
  params: (OrderFilter & Page) | { id: string; afhalenId: string },
): Promise<ReplyEnvelope<PagedReply<PickUpPointOrderInfo>>> =>
  restRequest({ url: '/mall/orderinfo/grouper/page', params })

/** Returns an order. The pictures that the customer has added are missing, because only `getPage` returns them. */
export const getObj = (orderId: string): Promise<ReplyEnvelope<OrderInfo | null>> =>
  restRequest({ url: path`/mall/orderinfo/${orderId}` })

export const acceptOrder = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/acceptOrder/${orderId}`, writes: true })

/** Declines an order that the shop hasn't accepted yet. */
export const cancelOrder = (unacceptedOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/orderinfo/cancel/${unacceptedOrderId}`, method: 'PUT' })

/** Marks the meal of an order as ready. */
export const outMeal = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/outMeal/${orderId}`, writes: true })

export const orderCancel = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/cancel/${orderId}`, method: 'PUT' })

/** Cancels a meal order for the shop. This service works without a login, so the `Authorization` header is empty. */
export const foodOrderCancel = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: path`/mallapi/foodorder/cancel/${orderId}?isShop=true`,
    method: 'PUT',
    header: { Authorization: '' },
  })

/** Marks an order as picked up by the customer. */
export const takeGoods = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/takegoods/${orderId}`, method: 'PUT' })

/** Changes the price of one item in an order. `id` is the id of the item. */
export const editPrice = (
  item: Pick<OrderItem, 'id'> & { paymentPrice: string | number },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/editPrice', method: 'PUT', data: item })

/** Confirms that the money of a bank transfer has arrived. */
export const orderStatusToPay = (bankTransferOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: path`/mall/orderinfo/orderStatusToPay/${bankTransferOrderId}`,
    method: 'POST',
    data: { cancel: true, id: bankTransferOrderId },
  })

/** Marks the goods of an order as packed and ready. */
export const prepareGoods = (packedOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/prepareGoods/${packedOrderId}`, method: 'PUT' })

interface PickUpSms {
  phone: string
  paramsMap: { code: string }
  templateCode: string
  signName: string
}

/** Sends an SMS that the ordered goods are ready. */
export const prepareGoodsSpu = (sms: PickUpSms): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/upms/phone/sendMsg', method: 'POST', data: sms })

type PickUpPointOrder = Pick<OrderInfo, 'orderNo' | 'afhalenId'>

const pickUpPointRequest =
  (step: 'delivery' | 'readyCompleted' | 'finish') =>
  ({ orderNo, afhalenId }: PickUpPointOrder) =>
    restRequest({
      url: `/mall/orderinfo/${step}${path`/${orderNo ?? ''}/${afhalenId ?? ''}`}`,
      method: 'POST',
    })

/** Marks an order as sent to its pickup point. */
export const orderDelivery = pickUpPointRequest('delivery')
/** Marks an order for a pickup point as packed. */
export const readyCompleted = pickUpPointRequest('readyCompleted')
/** Marks an order as handed over at its pickup point. */
export const orderFinish = pickUpPointRequest('finish')

export const tuanTakeGoods = orderFinish
