import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** A time slot in which a shop sells group meals. Goods can be limited to some of the shop's slots. */
export interface GroupMealSaleTime {
  id?: string
  name: string
  /** Day of the deadline for advance orders. "0": the day before the meal, "1": the day of the meal. */
  type: '0' | '1'
  /** Despite its name, the deadline for advance orders, e.g. "10:30:00". */
  beginTime: string
  /** Period in which advance orders are delivered, e.g. "11:00:00-13:00:00". */
  canDeliverableTime: string
  /** Deadline for orders that are delivered immediately, e.g. "12:30:00". */
  endTime: string
  /** "1": the goods are sold in this time slot. Only set in the copies of time slots that are stored with goods. */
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
