import { unwrap } from '@/api/reply'
import { getPage } from '@/areas/orders/api/orders'
import { is } from '@/common/codes'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { agentOrder } from './api/orders'
import type { CounterOrder, PlacedOrder } from './api/orders'

const orderLinesKey = (lines: readonly { skuId?: string; quantity?: number }[]) =>
  lines
    .map(({ skuId, quantity }) => `${skuId} ${quantity}`)
    .sort()
    .join()

/** Ids of the orders that were placed at this counter. A member can order the same goods twice. */
const placedOrderIds = new Set<string>()

/** Finds a member's new unpaid pickup order that contains the same goods as the given order. */
async function findUnpaidOrder({ userId, skus }: CounterOrder): Promise<PlacedOrder | undefined> {
  const page = await unwrap(getPage({ userId, status: '0', descs: 'create_time', current: 1, size: 50 }))
  const order = page?.records?.find(
    ({ id, deliveryWay, listOrderItem }) =>
      is(deliveryWay, 2) &&
      !placedOrderIds.has(id) &&
      orderLinesKey(listOrderItem ?? []) === orderLinesKey(skus),
  )
  const name = (order?.listOrderItem ?? []).map(({ spuName }) => spuName).join('、')
  return order && { ...order, orderNo: order.orderNo ?? '', name }
}

/**
 * Returns a function that places orders. After a lost response, the next try finds the member's existing order and uses it.
 * All non-members share one account, so their orders can't be found. In this case, the user is asked whether the order already
 * exists.
 */
export function createPlaceOrderOnce(): (wanted: CounterOrder) => Promise<PlacedOrder | undefined> {
  const sendOnce = createSendOnce()
  /** Existing order that was found after a lost response. */
  let found: PlacedOrder | undefined

  return async function place(wanted: CounterOrder): Promise<PlacedOrder | undefined> {
    found = undefined
    const isPlaced = async () => {
      if (!wanted.exitMember) return undefined
      found = await findUnpaidOrder(wanted)
      return Boolean(found)
    }
    const what = `${wanted.userId} ${orderLinesKey(wanted.skus)}`
    const placed = (await sendOnce(what, () => unwrap(agentOrder(wanted)), isPlaced))?.data ?? found
    if (placed) placedOrderIds.add(placed.id)
    // Some back ends don't return the user id, so the sent id is used.
    return placed && { ...placed, userId: placed.userId || (wanted.userId ?? '') }
  }
}
