import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { GoodsSku } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'

/** Item of an order, with its price. */
export interface OrderLine {
  spuId: string
  skuId: string
  shopId: string
  parentId: ''
  quantity: number
  salePrice: number
  freightPrice: number
  freightTemplateId?: string
  paymentPrice: number
  /** Id of the customer's card or member level that gives the member price. */
  marketId?: string
  marketPrice?: number
}

/** Order that the shop creates at the counter. The customer takes the goods along at once. */
export interface CounterOrder {
  userId?: string
  skus: OrderLine[]
  paymentPrice: number
  paymentWay: 2
  deliveryWay: 2
  userAddressId: ''
  parentId: ''
  staging: false
  userMessage: string
  /** Whether the customer is a member. */
  exitMember: boolean
  /** How a customer without membership found the shop, e.g. 1 for walk-in customers. */
  flowSource?: 1 | 2 | 3 | 4
  /** Shop in which the member is registered. */
  $shopName?: string
  /** Ids of the customer's shop coupons that are used for the order. */
  userShopCouponId?: string[]
  platformCouponId?: string
}

/** SKU of a service. Some SKUs contain the id of their shop and of the freight template. */
export type ServiceSku = GoodsSku & { shopId?: string; freightTemplatId?: string }

/** Order for one service from a customer's prepaid card, e.g. one haircut from a card for ten haircuts. */
export interface ServiceOrder {
  paymentType: 3
  deliveryWay: 2
  userAddressId: ''
  skus: (ServiceSku & {
    skuId: string
    packageId: string
    quantity: 1
    salePrice: ServiceSku['salesPrice']
  })[]
  userId: string
  staging: false
  exitMember: true
  /** Empty if the back end didn't return a price. */
  paymentPrice: number | ''
}

export interface PlacedOrder extends OrderInfo {
  orderNo: string
  /** Ids of the placed orders: one for each shop whose goods were ordered. */
  orderIds?: string[]
  name: string
}

/** Places an order. The response contains the order in `data.data` instead of `data`. */
export const agentOrder = (
  order: CounterOrder | ServiceOrder,
): Promise<ReplyEnvelope<{ data: PlacedOrder }>> =>
  restRequest({
    url: '/mall/orderinfo/agentOrder',
    method: 'POST',
    data: order,
  })

/** Reduces the amount of an unpaid order. A new reduction replaces the previous one. */
export const editTotalPayPrice = (data: {
  orderInfoParentId: string
  discountAmount: string | number
}): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/editTotalPayPrice', method: 'PUT', data })
