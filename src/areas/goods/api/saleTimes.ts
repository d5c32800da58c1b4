import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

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

export const getGoodsSaleTime = (
  shopId: string,
  params: Partial<Page>,
): Promise<ReplyEnvelope<PagedReply<GroupMealSaleTime>>> =>
  restRequest({ url: '/mall/goodsSaleTime/page', params, shop: () => shopId })

export const addGoodsSaleTime = (shopId: string, data: GroupMealSaleTime) =>
  restRequest({ url: '/mall/goodsSaleTime', method: 'POST', data, shop: () => shopId })

export const delGoodsSaleTime = (saleTimeId: string) =>
  restRequest({ url: path`/mall/goodsSaleTime/${saleTimeId}`, method: 'DELETE' })
