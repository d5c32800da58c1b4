import type { Code, Switch } from '@/common/codes'
import { restRequest } from './clients/rest'
import type { ReplyEnvelope } from './reply'

/** A shop's application to sell group meals. The record also contains the shop's settings for group meals. */
export interface GroupMealSellerApplication {
  id?: string
  shopId?: string
  /** URLs of photos of the restaurant. `aptitudeUrls` contains photos of its certificates. */
  restaurantUrls?: string[] | null
  aptitudeUrls?: string[] | null
  remark?: string | null
  /** 0: under review, 2: refused, any other value: approved. */
  status?: Code
  /** Whether the shop currently accepts orders for group meals. */
  enable?: Switch
  /** Fee of the platform in per cent. */
  percentageSetting?: Code | null
  /** Minimum number of portions for a delivery. */
  bootstrapSetup?: Code | null
}

/** Loads a shop's application to sell group meals. The response has no data if the shop has never applied. */
export const getGroupMealDetail = (
  params: { shopId?: string } = {},
): Promise<ReplyEnvelope<GroupMealSellerApplication | null>> =>
  restRequest({ url: '/mall/groupMeal/getByShopId', params })
