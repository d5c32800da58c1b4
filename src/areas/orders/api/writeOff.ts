import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderItem } from '../records/orderInfo'

/** A meal that the customer comes for. */
export interface SelfPickupOrder {
  id: string
  shopId?: string
  /** The number that the customer names. */
  storeOrderNo?: string | null
  userName?: string
  userPhone?: string | null
  itemCount?: number
  items?:
    | (Pick<OrderItem, 'picUrl' | 'spuName' | 'specInfo' | 'statusDesc'> & { spuPaymentPrice?: number })[]
    | null
  settlementAmount?: number
  /** 1 until it is picked up. */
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
