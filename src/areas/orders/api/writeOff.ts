import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderItem } from '../records/orderInfo'

/** Meal order that the customer picks up. */
export interface SelfPickupOrder {
  id: string
  shopId?: string
  /** Number that the customer tells the shop at pickup. */
  storeOrderNo?: string | null
  userName?: string
  userPhone?: string | null
  itemCount?: number
  items?:
    | (Pick<OrderItem, 'picUrl' | 'spuName' | 'specInfo' | 'statusDesc'> & { spuPaymentPrice?: number })[]
    | null
  settlementAmount?: number
  /** 1: not picked up yet */
  status?: number | string
  statusDesc?: string
}

export const getSelfPickupOrder = (
  params: Page & { shopId?: string; searchKey?: string },
): Promise<ReplyEnvelope<PagedReply<SelfPickupOrder>>> =>
  restRequest({
    url: '/mall/foodOrderInfo/getSelfPickupOrder',
    params,
  })
