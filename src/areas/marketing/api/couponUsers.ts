import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { HeldCoupon } from '@/areas/customers/api/customers'

/** A coupon with the customer who holds it. */
export interface CouponClaim extends HeldCoupon {
  userName?: string | null
  headimgUrl?: string | null
  /** The order that it was used for. */
  usedOrderInfoId?: string | null
}

/** Who holds the coupon `id`, or any that counts in a shop. */
export const couponUser = (
  params: Page & { descs: 'create_time'; status: 0 | 1 | 2; userName?: string } & (
      { id: string } | { shopId?: string }
    ),
): Promise<ReplyEnvelope<PagedReply<CouponClaim> | null>> =>
  restRequest({ url: '/mall/coupon/new/page/user', params })
