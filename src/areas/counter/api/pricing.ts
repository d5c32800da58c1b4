import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface CartItem {
  spuId: string
  skuId: string
  num: number
  shopId?: string
  parentId?: ''
  freightTemplateId?: string
  /** What makes the price of a member. */
  marketId?: string
  marketPrice?: number
}

/** Coupons go by the ids under which the customer has taken them. */
export interface PricingPayload {
  skuItems: CartItem[]
  userId?: string
  userAddressId?: ''
  userShopCouponId?: string[]
  userPlatformCouponId?: string
  /** Lets points pay what they may. */
  enablePoint?: boolean
  isIntegralOrder?: boolean
  /** Goods of which a shop takes something off full carts. */
  shopFullReductionSpu?: object[]
  /** The account in whose name consumers' carts are priced. */
  user_id?: string
}

export interface PricedItem {
  spuId: string
  skuId: string
  shopId: string
  num: number
  salePrice: number
  freightTemplateId: string
  freightPrice: number
  paymentPoints: number
  /** What those points are worth. */
  paymentPointPrice: number
  shopDiscountAmount: number
  platformDiscountAmount: number
  shopFullDecrement: number
  platformFullDecrement: number
  orderMaterials: object[]
  payAmount: number
}

export interface Price {
  payAmount: number
  totalDisAmount: number
  shopDiscountAmount: number
  platformDiscountAmount: number
  integralDiscountAmount: number
  shopFullDecrement: number
  platformFullDecrement: number
  /** The coupons that have lowered the price. */
  userShopCouponId: string[]
  userPlatformCouponId: string
  skuItems: PricedItem[]
}

export const computePrice = (cart: PricingPayload): Promise<ReplyEnvelope<Price>> =>
  restRequest({
    url: '/mall/orderinfo/computePrice',
    method: 'POST',
    writes: false,
    data: cart,
  })

/** What a customer's cards make of a price, if anything. */
interface MemberPrice {
  marketId?: string | null
  marketPrice?: number | null
}

export interface SkuOffer extends MemberPrice {
  skuId: string
  skuName: string
  salesPrice: number
  stock: number
}

/** What goods cost, and what they cost a customer. */
export const getGoodsSku = ({
  spuid,
  userId,
}: {
  spuid: string
  userId?: string
}): Promise<ReplyEnvelope<{ salesPrice: number; spuSpecVos?: SkuOffer[] | null }>> =>
  restRequest({
    url: path`/mall/consignment/goodsSpu/${spuid}`,
    params: userId ? { userId } : undefined,
  })

export interface CheapPrice extends MemberPrice {
  /** That of the sku. */
  id: string
  spuId: string
  salesPrice: number
  activityPrice: number
}

/** The best prices of some skus, for a customer if one is named. */
export const getCheapPrice = (data: {
  skuIds: string[]
  userId?: string
}): Promise<ReplyEnvelope<CheapPrice[]>> =>
  restRequest({
    url: '/mall/goodssku/getCheapPrice',
    method: 'POST',
    writes: false,
    data,
  })

/** Whether the shop may lower the amount of an order by hand. */
type MayReducePrices = boolean

export const getShopReduce = (): Promise<ReplyEnvelope<MayReducePrices | null>> =>
  restRequest({ url: '/mall/tenantCenterConfig/shopReduce' })
