import type { Coupon } from '@/api/coupons'
import { couponTermsText } from '@/areas/marketing/records/coupon'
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

export function toUsableCoupon(coupon: Coupon & { couponUser: { id: string } }): UsableCoupon {
  const { couponUser, type, name, canUseMarketId } = coupon
  // What the others take off the cart can't tell beforehand.
  const terms = is(type, 1, 2) && couponTermsText(coupon)
  return { couponId: couponUser.id, name: terms ? `${name}(${terms})` : name, canUseMarketId }
}

export const excludesMemberPrices = (coupon: UsableCoupon | undefined): boolean =>
  coupon !== undefined && is(coupon.canUseMarketId, 0)
