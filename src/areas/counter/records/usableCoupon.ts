import type { Coupon } from '@/areas/marketing/api/coupons'
import { is } from '@/common/codes'

/** A coupon that the customer can use for what he buys. */
export interface UsableCoupon {
  /** The id under which he has taken it; none for no coupon. */
  couponId: string
  name: string
  /** 0 if it cannot be combined with the prices of members. */
  canUseMarketId?: number
}

export const noCoupon: UsableCoupon = { couponId: '', name: '不使用优惠券' }

export function usableCoupon(coupon: Coupon & { couponUser: { id: string } }): UsableCoupon {
  const { couponUser, type, name, premiseAmount, reduceAmount, discount, canUseMarketId } = coupon
  const terms = is(type, 1)
    ? `(满${premiseAmount}减${reduceAmount})`
    : is(type, 2)
      ? `(满${premiseAmount}打${discount}折)`
      : ''
  return { couponId: couponUser.id, name: name + terms, canUseMarketId }
}

export const excludesMemberPrices = (coupon: UsableCoupon | undefined) =>
  coupon !== undefined && is(coupon.canUseMarketId, 0)
