import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { OrderInfo } from '../records/orderInfo'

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

export const getPage = (params: OrderFilter & Partial<Page>) =>
  restRequest<Orders>({ url: '/mall/orderinfo/page', params })

/** Orders that the shop first has to accept, such as meals. */
export const gettvxPage = (params: OrderFilter & Page) =>
  restRequest<Orders>({ url: '/tvxmall/foodOrderInfo/page', params })

/** Orders that go to a pick-up point. */
export const getTuanPage = (params: (OrderFilter & Page) | { id: string; afhalenId: string }) =>
  restRequest<Orders>({ url: '/mall/orderinfo/grouper/page', params })

/** Without the customer's pictures, which `getPage` gives. */
export const getObj = (id: string) => restRequest<OrderInfo | null>({ url: path`/mall/orderinfo/${id}` })

export const acceptOrder = (id: string) =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/acceptOrder/${id}`, writes: true })

/** Declines an order that the shop has not accepted. */
export const cancelOrder = (id: string) =>
  restRequest({ url: path`/tvxmall/orderinfo/cancel/${id}`, method: 'PUT' })

/** The meal is ready. */
export const outMeal = (id: string) =>
  restRequest({ url: path`/tvxmall/foodOrderInfo/outMeal/${id}`, writes: true })

export const orderCancel = (id: string) =>
  restRequest({ url: path`/mall/orderinfo/cancel/${id}`, method: 'PUT' })

/** Cancels a meal for the shop. The service behind it knows no login. */
export const foodOrderCancel = (id: string) =>
  restRequest({
    url: path`/mallapi/foodorder/cancel/${id}?isShop=true`,
    method: 'PUT',
    header: { Authorization: '' },
  })

/** The customer has picked up his order. */
export const takeGoods = (id: string) =>
  restRequest({ url: path`/mall/orderinfo/takegoods/${id}`, method: 'PUT' })

/** Changes the price of one item, whose id it takes. */
export const editPrice = (data: { id: string; paymentPrice: string | number }) =>
  restRequest({ url: '/mall/orderinfo/editPrice', method: 'PUT', data })

/** Accepts the proof of a bank transfer. */
export const orderStatusToPay = (id: string) =>
  restRequest({
    url: path`/mall/orderinfo/orderStatusToPay/${id}`,
    method: 'POST',
    data: { cancel: true, id },
  })

export const prepareGoods = (id: string) =>
  restRequest({ url: path`/mall/orderinfo/prepareGoods/${id}`, method: 'PUT' })

/** Tells a customer by SMS that his goods are ready. */
export const prepareGoodsSpu = (data: {
  phone: string
  paramsMap: { code: string }
  templateCode: string
  signName: string
}) => restRequest({ url: '/upms/phone/sendMsg', method: 'POST', data })

type AtPickUpPoint = Pick<OrderInfo, 'orderNo' | 'afhalenId'>

const atPickUpPoint =
  (step: 'delivery' | 'readyCompleted' | 'finish') =>
  ({ orderNo, afhalenId }: AtPickUpPoint) =>
    restRequest({
      url: `/mall/orderinfo/${step}${path`/${orderNo ?? ''}/${afhalenId ?? ''}`}`,
      method: 'POST',
    })

/** Sends an order to its pick-up point. */
export const orderDelivery = atPickUpPoint('delivery')
/** The goods of an order for a pick-up point are packed. */
export const readyCompleted = atPickUpPoint('readyCompleted')
/** An order has been handed over at its pick-up point. */
export const orderFinish = atPickUpPoint('finish')

export const tuanTakeGoods = orderFinish
