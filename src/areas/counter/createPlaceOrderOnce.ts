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

/** A member's unpaid order of these goods, which he takes along. */
async function findUnpaidOrder({ userId, skus }: CounterOrder): Promise<PlacedOrder | undefined> {
  const page = await unwrap(getPage({ userId, status: '0', descs: 'create_time', current: 1, size: 50 }))
  const order = page?.records?.find(
    ({ deliveryWay, listOrderItem }) =>
      is(deliveryWay, 2) && orderLinesKey(listOrderItem ?? []) === orderLinesKey(skus),
  )
  const name = (order?.listOrderItem ?? []).map(({ spuName }) => spuName).join('、')
  return order && { ...order, orderNo: order.orderNo ?? '', name }
}

/**
 * Places orders. One whose answer got lost holds goods and coupons: whoever tries again goes on with it. All that the shop sells
 * to people it doesn't know is in one name, so there only the user can tell.
 */
export function createPlaceOrderOnce(): (wanted: CounterOrder) => Promise<PlacedOrder | undefined> {
  const sendOnce = createSendOnce()

  return async function place(wanted: CounterOrder): Promise<PlacedOrder | undefined> {
    let found: PlacedOrder | undefined
    const isPlaced = async () => {
      if (!wanted.exitMember) return undefined
      found = await findUnpaidOrder(wanted)
      return Boolean(found)
    }
    const what = `${wanted.userId} ${orderLinesKey(wanted.skus)}`
    const placed = (await sendOnce(what, () => unwrap(agentOrder(wanted)), isPlaced))?.data ?? found
    // Some answers leave out who pays.
    return placed && { ...placed, userId: placed.userId || (wanted.userId ?? '') }
  }
}
