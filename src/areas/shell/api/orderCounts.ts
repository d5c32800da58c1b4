import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { isUserOf } from '@/config'
import { getUser } from '@/store/service'

/** Numbers of a shop's orders that wait for payment, shipment, receipt and a review. */
export type OrderCounts = readonly [toPay: number, toShip: number, toReceive: number, toReview: number]

/**
 * Loads the numbers of a shop's open orders. If the shop has to accept each order, the numbers come from another endpoint, which
 * also counts meal orders.
 */
export function getOrderCounts(shopId: string): Promise<ReplyEnvelope<OrderCounts>> {
  const user = getUser()
  const acceptsFirst = isUserOf('cateringTenantId', user) || isUserOf('acceptFirstTenantId', user)
  const [url, orderType] = acceptsFirst ? ['/mall/foodOrderInfo/count', 7] : ['/mall/orderinfo/countAll', 1]
  return restRequest<OrderCounts>({ url, data: { shopId, orderType } })
}

/**
 * Loads the number of group meal orders that wait for the shop. There is no endpoint for counting them, so `total` of the order
 * list is used.
 */
export const getWaitingGroupMealOrderCount = (
  shopId: string,
): Promise<ReplyEnvelope<Pick<PagedReply<unknown>, 'total'>>> =>
  restRequest({
    url: '/tvxmall/foodOrderInfo/page',
    params: { current: 1, size: 1, status: 1, shopId, orderTag: 31 },
  })
