import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { HeldCoupon } from '@/areas/customers/api/customers'

/** A claimed coupon, with the customer who owns it. */
export interface CouponClaim extends HeldCoupon {
  userName?: string | null
  headimgUrl?: string | null
  /** Id of the order for which the coupon was used. */
  usedOrderInfoId?: string | null
}

/** Fetches the customers who claimed the coupon `id`, or any coupon that is valid in the shop `shopId`. */
export const couponUser = (
  params: Page & { descs: 'create_time'; status: 0 | 1 | 2; userName?: string } & (
      { id: string } | { shopId?: string }
    ),
): Promise<ReplyEnvelope<PagedReply<CouponClaim> | null>> =>
  restRequest({ url: '/mall/coupon/new/page/user', params })
