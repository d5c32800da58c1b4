import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { currentShop } from '@/store/records'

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

export const getCouponsX = (data: {
  current: number
  size: number
  descs: string
  /** 1 asks for the platform's coupons, by its tenant, 2 for those of a shop. */
  belongFlag: 1 | 2
  belongId: string
  searchCount: boolean
}) => request<PagedReply<Coupon>>({ url: '/mall/couponinfonew/list', method: 'POST', data })

/** The coupons on offer as a bare list, without an envelope. */
export const getCouponNewList = (params: { publishChannelActivity: 1; enabled: 1 }) =>
  request<never, Coupon[] | null>({ url: '/mall/coupon/new/list', params })

/** The same of the current shop. */
export const getCouponinfoList = () =>
  request<never, Coupon[] | null>({
    url: '/mall/coupon/new/list',
    params: { publishChannelActivity: 1, enabled: 1, belongId: currentShop().id, belongFlag: 2 },
  })

/** Gives a customer so many of each coupon. */
export const giveCoupon = (data: {
  publishCouponToSpecUserDtos: { couponId: string; count: Code }[]
  userId: string
}) => request({ url: '/mall/CouponUserNew/publishCouponsToSpecUser', method: 'POST', data })
