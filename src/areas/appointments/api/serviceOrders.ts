import { restRequest } from '@/api/clients/rest'
import { findInPagedList } from '@/api/pagedLists'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { path } from '@/common/query'

/** Loads an order by its id. */
export const getOderListToId = (orderId: string): Promise<OrderInfo | null> =>
  findInPagedList(orderId, (page) =>
    restRequest<PagedReply<OrderInfo>>({
      url: '/mall/orderinfo/page',
      params: { id: orderId, ...page },
    }),
  )

interface ServingStaffMember {
  id: string
  nickName: string
}

/** Loads the staff of a shop who serve customers. */
export const serviceUserList = (shopId: string): Promise<ReplyEnvelope<ServingStaffMember[] | null>> =>
  restRequest({
    url: path`/upms/user/shop/serviceUser/list/${shopId}`,
  })

/** Completes a service order and records the worker who provided the service. */
export const postOrderinfoDone = (
  orderId: string,
  servedBy: { verifyUserId: string; verifyUserName: string; verifyShopId: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/done/${orderId}`, method: 'POST', data: servedBy })
