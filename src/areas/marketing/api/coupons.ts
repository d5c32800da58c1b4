import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'

export interface Coupon {
  id: string
  premiseAmount: number
  reduceAmount?: number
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
