import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import type { DailyCouponCampaign, DailyCouponFigures } from '../records/dailyCoupon'

/** Id of a shop that takes part in daily coupon campaigns. */
type ParticipatingShopId = string

/** Fetches the platform's daily coupon campaigns. With a `shopId`, returns only campaigns in which the shop takes part. */
export const getCouponDivine = (
  params: Page & { shopId?: ParticipatingShopId },
): Promise<ReplyEnvelope<PagedReply<DailyCouponCampaign> | null>> =>
  restRequest({ url: '/mall/couponDivine/page', params, shop: requireSingleShopId })

export const getCouponDivineDetail = (id: string): Promise<ReplyEnvelope<DailyCouponCampaign | null>> =>
  restRequest({ url: path`/mall/couponDivine/${id}` })

/** Signs a shop up for a campaign with `count` coupons of the amount `assumedAmount`. */
export const couponDivineBuss = (data: {
  couponDivineId: string
  assumedAmount?: Code
  count?: Code
  shopId?: string
  shopName?: string
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/couponDivineBuss', method: 'POST', data })

/** Fetches the results of a daily coupon campaign in a shop, day by day. */
export const getCouponData = (
  params: Page & { shopId?: string; couponId: string },
): Promise<ReplyEnvelope<PagedReply<DailyCouponFigures> | null>> =>
  restRequest({ url: '/mall/couponDivineBuss/getCouponData', params })
