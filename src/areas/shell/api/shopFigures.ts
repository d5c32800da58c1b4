import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface ShopFigures {
  /** 2: current period, 1: previous period. The other way round if the request contained no `type`. */
  type: 1 | 2
  payOrderAmount?: number
  dealUserCount?: number
  customerPrice?: number
  visitor?: number
  orderCount?: number
  orderAmount?: number
}

/** Loads a shop's key figures, e.g. its sales, for a period and the one before it. `type` 1: today, 2: this month. */
export const getShopinfoIndex = (
  shopId: string,
  data: { type?: 1 | 2 } = {},
): Promise<ReplyEnvelope<ShopFigures[] | null>> =>
  restRequest({ url: '/mall/shopinfo/index', data, shop: () => shopId })

/** Loads how much of this month's sales targets the shop and the user have reached, as fractions, e.g. 0.5. */
export const getShopUserTargetIndexTarget = (
  shopId: string,
): Promise<ReplyEnvelope<{ shopCompletionRate?: number; userCompletionRate?: number }>> =>
  restRequest({
    url: path`/mall/shopUserTarget/shop/indexTarget/${shopId}`,
  })
