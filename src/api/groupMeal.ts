import type { Code, Switch } from '@/common/codes'
import { path } from '@/common/query'
import { restRequest } from './clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from './reply'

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

/** When group meals can be had. The slots are the shop's; its goods choose among them. */
export interface GroupMealSaleTime {
  id?: string
  name: string
  /** The day on which the booking ends: "0" the one before, "1" the same. */
  type: '0' | '1'
  /** When the booking ends, such as "10:30:00". */
  beginTime: string
  /** Between which times it is delivered, such as "11:00:00-13:00:00". */
  canDeliverableTime: string
  /** Until when it can be had at once. */
  endTime: string
  /** "1" on the copies that goods keep of what they have chosen. */
  isChoose: '0' | '1'
}

/** Without data for a shop that has never applied. */
export const getGroupMealDetail = (
  params: { shopId?: string } = {},
): Promise<ReplyEnvelope<GroupMealSellerApplication | null>> =>
  restRequest({ url: '/mall/groupMeal/getByShopId', params })

export const addGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'POST', data })

/** Fields that are not given stay. */
export const editGroupMeal = (data: GroupMealSellerApplication) =>
  restRequest({ url: '/mall/groupMeal', method: 'PUT', data })

export const getGoodsSaleTime = (
  shopId: string,
  params: Partial<Page>,
): Promise<ReplyEnvelope<PagedReply<GroupMealSaleTime>>> =>
  restRequest({ url: '/mall/goodsSaleTime/page', params, shop: () => shopId })

export const addGoodsSaleTime = (shopId: string, data: GroupMealSaleTime) =>
  restRequest({ url: '/mall/goodsSaleTime', method: 'POST', data, shop: () => shopId })

export const delGoodsSaleTime = (saleTimeId: string) =>
  restRequest({ url: path`/mall/goodsSaleTime/${saleTimeId}`, method: 'DELETE' })
