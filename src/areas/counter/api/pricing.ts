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
  /** Id of the customer's card or member level that gives the member price. */
  marketId?: string
  marketPrice?: number
}

/** Cart, customer and coupons for which the back end calculates the price. */
export interface PricingPayload {
  skuItems: CartItem[]
  userId?: string
  userAddressId?: ''
  userShopCouponId?: string[]
  userPlatformCouponId?: string
  /** Whether to pay as much as possible with points. */
  enablePoint?: boolean
  isIntegralOrder?: boolean
  /** Goods in a promotion that only applies above a minimum amount. */
  shopFullReductionSpu?: object[]
  /**
   * Id of the user for whom the back end calculates the price, by default the signed-in user. Only set if the user orders as a
   * customer.
   */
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
  /** Value of the used points, in yuan. */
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
  /** Ids of the coupons that have reduced the price. */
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

/** Price with the customer's best discount. Empty if the customer has no discount. */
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

/** Returns the SKUs and prices of a product. With `userId`, also the customer's member prices. */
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
  /** Id of the SKU. */
  id: string
  spuId: string
  salesPrice: number
  activityPrice: number
}

/** Returns the lowest price of each SKU. With `userId`, the customer's discounts are included. */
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

type MayReducePrices = boolean

export const getShopReduce = (): Promise<ReplyEnvelope<MayReducePrices | null>> =>
  restRequest({ url: '/mall/tenantCenterConfig/shopReduce' })
