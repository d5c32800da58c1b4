import { restRequest } from '@/api/clients/rest'
import { findListed } from '@/api/findListed'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { OrderInfo, OrderItem } from '../records/orderInfo'

/** The order in a scanned code, which the back end gives as a list. */
export const getOderListToId = (orderId: string): Promise<OrderInfo | null> =>
  findListed(orderId, (page) =>
    restRequest<PagedReply<OrderInfo>>({
      url: '/mall/orderinfo/page',
      params: { id: orderId, ...page },
    }),
  )

interface StaffMember {
  id: string
  nickName: string
}

/** Who serves customers in a shop. */
export const serviceUserList = (shopId: string): Promise<ReplyEnvelope<StaffMember[] | null>> =>
  restRequest({
    url: path`/upms/user/shop/serviceUser/list/${shopId}`,
  })

/** A service has been rendered, and by whom. */
export const postOrderinfoDone = (
  orderId: string,
  servedBy: { verifyUserId: string; verifyUserName: string; verifyShopId: string },
) => restRequest({ url: path`/mall/orderinfo/done/${orderId}`, method: 'POST', data: servedBy })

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
