import type { Coupon } from '@/areas/marketing/api/coupons'
import { worthOf } from '@/areas/marketing/records/coupon'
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

/** What it takes off, as far as the cart can tell that beforehand. */
const verbs: Partial<Record<string, string>> = { 1: '减', 2: '打' }

export function usableCoupon(coupon: Coupon & { couponUser: { id: string } }): UsableCoupon {
  const { couponUser, type, name, premiseAmount, canUseMarketId } = coupon
  const [verb, worth] = [verbs[type], worthOf(coupon)]
  const terms = verb && worth ? `(满${premiseAmount}${verb}${worth})` : ''
  return { couponId: couponUser.id, name: name + terms, canUseMarketId }
}

export const excludesMemberPrices = (coupon: UsableCoupon | undefined) =>
  coupon !== undefined && is(coupon.canUseMarketId, 0)
