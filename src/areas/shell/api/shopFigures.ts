import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface ShopFigures {
  type: 1 | 2
  payOrderAmount?: number
  dealUserCount?: number
  customerPrice?: number
  visitor?: number
  orderCount?: number
  orderAmount?: number
}

/**
 * A shop's figures for a period, 1 today or 2 this month, come as type 2, and those to compare them with as
 * type 1. Without a period the two change places, and the figures are today's.
 */
export const getShopinfoIndex = (
  shopId: string,
  data: { type?: 1 | 2 } = {},
): Promise<ReplyEnvelope<ShopFigures[] | null>> =>
  restRequest({ url: '/mall/shopinfo/index', data, shop: () => shopId })

/** How far this month's targets are reached, as fractions: the shop's, and the user's own. */
export const getShopUserTargetIndexTarget = (
  shopId: string,
): Promise<ReplyEnvelope<{ shopCompletionRate?: number; userCompletionRate?: number }>> =>
  restRequest({
    url: path`/mall/shopUserTarget/shop/indexTarget/${shopId}`,
  })
