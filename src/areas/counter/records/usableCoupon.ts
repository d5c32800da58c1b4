import type { Coupon } from '@/api/coupons'
import { couponTermsText } from '@/areas/marketing/records/coupon'
import { is } from '@/common/codes'

/** Coupon that the customer can use for the goods in the cart. */
export interface UsableCoupon {
  /** Id of the coupon that the customer has collected. Empty if no coupon is used. */
  couponId: string
  name: string
  /** 0: can't be combined with member prices */
  canUseMarketId?: number
}

export const noCoupon: UsableCoupon = { couponId: '', name: '不使用优惠券' }

export function toUsableCoupon(coupon: Coupon & { couponUser: { id: string } }): UsableCoupon {
  const { couponUser, type, name, canUseMarketId } = coupon
  // Only cash coupons (type 1) and percentage coupons (type 2) show their discount in the name.
  const terms = is(type, 1, 2) && couponTermsText(coupon)
  return { couponId: couponUser.id, name: terms ? `${name}(${terms})` : name, canUseMarketId }
}

export const excludesMemberPrices = (coupon: UsableCoupon | undefined): boolean =>
  coupon !== undefined && is(coupon.canUseMarketId, 0)
