import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { GoodsSku } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'

/** A priced line of the cart. */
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
  /** What makes the price of a member. */
  marketId?: string
  marketPrice?: number
}

/** What the shop orders in the name of a customer, who pays online and takes the goods along. */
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
  /** Whether a member buys. */
  exitMember: boolean
  /** Where a customer without membership comes from. */
  flowSource?: 1 | 2 | 3 | 4
  /** Where the member comes from. */
  $shopName?: string
  /** Coupons go by the ids under which the customer has taken them. */
  userShopCouponId?: string[]
  platformCouponId?: string
}

/** Some name their shop, and what they are sent by. */
export type ServiceSku = GoodsSku & { shopId?: string; freightTemplatId?: string }

/** An order of one service, which the customer's card pays. */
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
  /** Empty where the back end could not tell it. */
  paymentPrice: number | ''
}

export interface PlacedOrder extends OrderInfo {
  orderNo: string
  /** One for each shop. */
  orderIds?: string[]
  name: string
}

/** The order lies one level deeper than the data of other answers. */
export const agentOrder = (
  order: CounterOrder | ServiceOrder,
): Promise<ReplyEnvelope<{ data: PlacedOrder }>> =>
  restRequest({
    url: '/mall/orderinfo/agentOrder',
    method: 'POST',
    data: order,
  })

/** Takes an amount off an order that has not been paid; a later one takes its place. */
export const editTotalPayPrice = (data: {
  orderInfoParentId: string
  discountAmount: string | number
}): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/editTotalPayPrice', method: 'PUT', data })
