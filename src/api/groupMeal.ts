import type { Code, Switch } from '@/common/codes'
import { restRequest } from './clients/rest'
import type { ReplyEnvelope } from './reply'

/** A shop's application to sell group meals, which customers book ahead, and its settings once approved. */
export interface GroupMealSellerApplication {
  id?: string
  shopId?: string
  /** Pictures of the restaurant and its size, and of its certificates. */
  restaurantUrls?: string[] | null
  aptitudeUrls?: string[] | null
  remark?: string | null
  /** 0 is under review, 2 refused, anything else approved. */
  status?: Code
  /** Whether the shop takes such orders now. */
  enable?: Switch
  /** The platform's fee in per cent, and how many portions it delivers at least. */
  percentageSetting?: Code | null
  bootstrapSetup?: Code | null
}

/** Without data for a shop that has never applied. */
export const getGroupMealDetail = (
  params: { shopId?: string } = {},
): Promise<ReplyEnvelope<GroupMealSellerApplication | null>> =>
  restRequest({ url: '/mall/groupMeal/getByShopId', params })
