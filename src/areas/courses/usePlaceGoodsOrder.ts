import { isRefusal, ReplyError, unwrap } from '@/api/reply'
import { getPage } from '@/areas/orders/api/orders'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { tryQuietly, sendAndVerify } from '@/components/requests/lostAnswers'
import { storedRecord, clearStored, storeValue } from '@/platform/storage'
import { orderNew } from './api/goodsOrders'
import type { PlacedOrder } from './api/goodsOrders'
import { orderedGoodsKey } from './records/goodsOrder'
import type { GoodsLine, GoodsOrder } from './records/goodsOrder'

/** Storage key under which other pages leave the goods for the order page. */
const LINES_KEY = 'param-orderConfirm'

/** Goods to order. `known` contains the ids of the buyer's earlier orders, so that the new order can be recognised. */
type TriedLine = GoodsLine & { known?: readonly string[] }

/**
 * Orders the goods that another page has left for the order page. If a response is lost, the buyer's latest orders show whether
 * the order was placed. This also works after a page reload.
 */
export function usePlaceGoodsOrder(getBuyerId: () => Promise<string | undefined>): {
  lines: readonly GoodsLine[]
  place: (order: GoodsOrder) => Promise<PlacedOrder>
} {
  const lines = storedRecord<TriedLine[]>(LINES_KEY) ?? []
  const storeLines = (known?: readonly string[]) =>
    storeValue(
      LINES_KEY,
      lines.map((line) => ({ ...line, known })),
    )

  let userId: string | undefined
  async function loadLatestOrders(): Promise<readonly OrderInfo[]> {
    // Without a user id, the request would return orders of other buyers.
    if (!userId) throw new ReplyError('')
    return (await unwrap(getPage({ userId, descs: 'create_time', current: 1, size: 20 })))?.records ?? []
  }
  let before = lines[0]?.known
  let isInDoubt = Boolean(before)

  async function findPlacedOrder({ skus }: GoodsOrder): Promise<PlacedOrder | undefined> {
    const now = await tryQuietly(loadLatestOrders)
    if (!before || !now) throw new ReplyError('还不能确认上次提交的结果，请先核对订单')
    const isKnown = ({ id }: OrderInfo) => before!.includes(id)
    return now.find(
      (order) => !isKnown(order) && orderedGoodsKey(order.listOrderItem) === orderedGoodsKey(skus),
    )
  }

  async function send(order: GoodsOrder): Promise<PlacedOrder> {
    const earlier = isInDoubt ? await findPlacedOrder(order) : undefined
    if (earlier) return earlier
    before ??= (await tryQuietly(loadLatestOrders))?.map(({ id }) => id)
    storeLines(before)
    const made = await sendAndVerify(
      () => unwrap(orderNew(order)),
      async () => Boolean(await findPlacedOrder(order)),
    ).catch((failure) => {
      isInDoubt = !isRefusal(failure)
      if (!isInDoubt) storeLines()
      throw failure
    })
    if (made?.id) return made
    isInDoubt = true
    const found = await findPlacedOrder(order)
    if (!found) throw new ReplyError('')
    return found
  }

  return {
    lines,
    async place(order: GoodsOrder) {
      userId ??= await tryQuietly(getBuyerId)
      const placed = await send(order)
      clearStored(LINES_KEY)
      return placed
    },
  }
}
