import { restRequest } from '@/api/clients/rest'
import { findInPagedList } from '@/api/pagedLists'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { path } from '@/common/query'

/** The order in a scanned code, which the back end gives as a list. */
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

/** Who serves customers in a shop. */
export const serviceUserList = (shopId: string): Promise<ReplyEnvelope<ServingStaffMember[] | null>> =>
  restRequest({
    url: path`/upms/user/shop/serviceUser/list/${shopId}`,
  })

/** A service has been rendered, and by whom. */
export const postOrderinfoDone = (
  orderId: string,
  servedBy: { verifyUserId: string; verifyUserName: string; verifyShopId: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/orderinfo/done/${orderId}`, method: 'POST', data: servedBy })
