import { isRefusal, Refused, taken } from '@/api/reply'
import { getPage } from '@/areas/orders/api/orders'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { answerTo, arrives } from '@/components/asking/lostAnswers'
import { orderNew } from './api/goodsOrders'
import type { PlacedOrder } from './api/goodsOrders'
import { goodsIn } from './records/goodsOrder'
import type { GoodsOrder } from './records/goodsOrder'

/** Orders goods once. Where an answer gets lost, the buyer's latest orders tell what has become of it. */
export function useOrdering(buyer: () => string | undefined) {
  async function latest(): Promise<readonly OrderInfo[]> {
    const userId = buyer()
    // Without him they would be anybody's.
    if (!userId) throw new Refused('')
    return (await taken(getPage({ userId, descs: 'create_time', current: 1, size: 20 })))?.records ?? []
  }
  let before: readonly OrderInfo[] | undefined
  let isInDoubt = false

  async function find({ skus }: GoodsOrder): Promise<PlacedOrder | undefined> {
    const now = await answerTo(latest)
    if (!before || !now) throw new Refused('还不能确认上次提交的结果，请先核对订单')
    const isKnown = ({ id }: OrderInfo) => before!.some((one) => one.id === id)
    return now.find((order) => !isKnown(order) && goodsIn(order.listOrderItem) === goodsIn(skus))
  }

  return async function place(order: GoodsOrder): Promise<PlacedOrder> {
    const earlier = isInDoubt ? await find(order) : undefined
    if (earlier) return earlier
    before ??= await answerTo(latest)
    const send = () => taken(orderNew(order))
    const made = await arrives(send, async () => Boolean(await find(order))).catch((failure) => {
      isInDoubt = !isRefusal(failure)
      throw failure
    })
    if (made?.id) return made
    isInDoubt = true
    const found = await find(order)
    if (!found) throw new Refused('')
    return found
  }
}
