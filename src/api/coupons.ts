import type { Code } from '@/common/codes'
import { restRequest } from './clients/rest'

export interface Coupon {
  id: string
  name: string
  /** 1 takes off an amount, 2 a share, 4 takes off freight. */
  type: number
  premiseAmount: number
  reduceAmount?: number
  /** What is left to pay, in tenths. */
  discount?: number
  /** 0 if it cannot be combined with the prices of members. */
  canUseMarketId?: number
  /** 1 the platform's, 2 a shop's own. */
  belongFlag?: Code
  /** 1 for all goods, 2 for some. */
  suitType?: Code
  /** Under which id the user has taken it, if he has; `status` 1 is used up. */
  couponUser?: { id: string; status: number }
}

/** A shop's coupons on offer as a bare list, without an envelope. */
export const getCouponinfoList = (shopId: string | undefined): Promise<Coupon[] | null> =>
  restRequest({
    url: '/mall/coupon/new/list',
    params: { publishChannelActivity: 1, enabled: 1, belongId: shopId, belongFlag: 2 },
  })

/** Gives a customer so many of each coupon. */
export const giveCoupon = (data: {
  publishCouponToSpecUserDtos: { couponId: string; count: Code }[]
  userId: string
}) => restRequest({ url: '/mall/CouponUserNew/publishCouponsToSpecUser', method: 'POST', data })
