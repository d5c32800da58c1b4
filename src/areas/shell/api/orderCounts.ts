import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { isUserOf } from '@/config'
import { getUser } from '@/store/service'

/** How many of a shop's orders wait: for payment, for shipment, for receipt and for a review. */
export type OrderCounts = readonly [toPay: number, toShip: number, toReceive: number, toReview: number]

/** As the list of goods orders holds them: shops that accept each order first have their meals in it, too. */
export function getOrderCounts(shopId: string): Promise<ReplyEnvelope<OrderCounts>> {
  const user = getUser()
  const acceptsFirst = isUserOf('cateringTenantId', user) || isUserOf('acceptFirstTenantId', user)
  const [url, orderType] = acceptsFirst ? ['/mall/foodOrderInfo/count', 7] : ['/mall/orderinfo/countAll', 1]
  return restRequest<OrderCounts>({ url, data: { shopId, orderType } })
}

/** The number of group meal orders that wait for the shop. No endpoint counts them, so it is the `total` of their list. */
export const getWaitingGroupMealOrderCount = (
  shopId: string,
): Promise<ReplyEnvelope<Pick<PagedReply<unknown>, 'total'>>> =>
  restRequest({
    url: '/tvxmall/foodOrderInfo/page',
    params: { current: 1, size: 1, status: 1, shopId, orderTag: 31 },
  })
