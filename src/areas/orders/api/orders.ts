import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { OrderInfo, OrderItem } from '../records/orderInfo'

type Orders = PagedReply<OrderInfo>

/** What narrows a list of orders. */
export interface OrderFilter {
  descs?: 'create_time'
  orderNo?: string
  /** Of those to be paid it is the text "0". */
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

/** An order in a shop that first accepts each order, such as one of a meal. */
type MealOrAcceptFirstOrder = OrderInfo

export const gettvxPage = (
  params: OrderFilter & Page,
): Promise<ReplyEnvelope<PagedReply<MealOrAcceptFirstOrder>>> =>
  restRequest({ url: '/tvxmall/foodOrderInfo/page', params })

/** An order that goes to a pick-up point. */
type PickUpPointOrderInfo = OrderInfo

export const getTuanPage = (
  params: (OrderFilter & Page) | { id: string; afhalenId: string },
): Promise<ReplyEnvelope<PagedReply<PickUpPointOrderInfo>>> =>
  restRequest({ url: '/mall/orderinfo/grouper/page', params })

/** Without the customer's pictures, which `getPage` gives. */
export const getObj = (orderId: string): Promise<ReplyEnvelope<OrderInfo | null>> =>
  restRequest({ url: path`/mall/orderinfo/${orderId}` })

export const acceptOrder = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/acceptOrder/${orderId}`, writes: true })

/** Declines an order that the shop has not accepted. */
export const cancelOrder = (unacceptedOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/orderinfo/cancel/${unacceptedOrderId}`, method: 'PUT' })

/** The meal is ready. */
export const outMeal = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/outMeal/${orderId}`, writes: true })

export const orderCancel = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/cancel/${orderId}`, method: 'PUT' })

/** Cancels a meal for the shop. The service behind it knows no login. */
export const foodOrderCancel = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: path`/mallapi/foodorder/cancel/${orderId}?isShop=true`,
    method: 'PUT',
    header: { Authorization: '' },
  })

/** The customer has picked up his order. */
export const takeGoods = (orderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/takegoods/${orderId}`, method: 'PUT' })

/** Changes the price of one item, whose id it takes. */
export const editPrice = (
  item: Pick<OrderItem, 'id'> & { paymentPrice: string | number },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/editPrice', method: 'PUT', data: item })

/** Accepts the proof of a bank transfer. */
export const orderStatusToPay = (bankTransferOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({
    url: path`/mall/orderinfo/orderStatusToPay/${bankTransferOrderId}`,
    method: 'POST',
    data: { cancel: true, id: bankTransferOrderId },
  })

/** The goods are packed and ready. */
export const prepareGoods = (packedOrderId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/prepareGoods/${packedOrderId}`, method: 'PUT' })

interface PickUpSms {
  phone: string
  paramsMap: { code: string }
  templateCode: string
  signName: string
}

/** Tells a customer by SMS that his goods are ready. */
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

/** Sends an order to its pick-up point. */
export const orderDelivery = pickUpPointRequest('delivery')
/** The goods of an order for a pick-up point are packed. */
export const readyCompleted = pickUpPointRequest('readyCompleted')
/** An order has been handed over at its pick-up point. */
export const orderFinish = pickUpPointRequest('finish')

export const tuanTakeGoods = orderFinish
