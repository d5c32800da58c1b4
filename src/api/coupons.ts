import type { Code } from '@/common/codes'
import { restRequest } from './clients/rest'

export interface Coupon {
  id: string
  name: string
  /** 1: amount off, 2: percentage off, 3: voucher for certain goods, 4: shipping discount. */
  type: number
  premiseAmount: number
  reduceAmount?: number
  /** Part of the price that the customer still pays, in tenths. E.g. 8 means 80 %. */
  discount?: number
  /** 0: can't be combined with member prices. */
  canUseMarketId?: number
  /** 1: coupon of the platform, 2: coupon of a shop. */
  belongFlag?: Code
  /** 1: valid for all goods, 2: valid for some goods. */
  suitType?: Code
  /** Set if the customer has already received this coupon. `status` 1: the coupon was used. */
  couponUser?: { id: string; status: number }
}

/** Loads the coupons that a shop currently offers. The response is a plain list, without `code` and `data`. */
export const getCouponinfoList = (shopId: string | undefined): Promise<Coupon[] | null> =>
  restRequest({
    url: '/mall/coupon/new/list',
    params: { publishChannelActivity: 1, enabled: 1, belongId: shopId, belongFlag: 2 },
  })

/** Gives a customer `count` copies of each coupon. */
export const giveCoupon = (data: {
  publishCouponToSpecUserDtos: { couponId: string; count: Code }[]
  userId: string
}) => restRequest({ url: '/mall/CouponUserNew/publishCouponsToSpecUser', method: 'POST', data })
