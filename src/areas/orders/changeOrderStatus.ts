import { ReplyError, unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { is } from '@/common/codes'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { getObj } from './api/orders'
import { isCancelled, isReceivedByCustomer } from './records/orderInfo'
import type { OrderInfo } from './records/orderInfo'

/** Functions that check whether an order has reached a status. */
const statusChecks = {
  cancelled: isCancelled,
  accepted: ({ deliveryStatus }: OrderInfo) => Number(deliveryStatus) > 0,
  mealReady: ({ storeMeal }: OrderInfo) => is(storeMeal, 1),
  paid: ({ isPay }: OrderInfo) => is(isPay, 1),
  packed: ({ status }: OrderInfo) => is(status, 1, 2),
  shipped: ({ status }: OrderInfo) => is(status, 2),
  handedOver: isReceivedByCustomer,
}

const sendOnce = createSendOnce()

/**
 * Changes the status of an order. If the response gets lost, the order is loaded to check whether the request succeeded. Before
 * an unpaid order is cancelled, the function checks that the customer hasn't paid in the meantime.
 */
export async function changeOrderStatus(
  { id, isPay }: Pick<OrderInfo, 'id' | 'isPay'>,
  request: (id: string) => Promise<ReplyEnvelope<unknown>>,
  newStatus: keyof typeof statusChecks,
): Promise<unknown> {
  const isUnpaid = newStatus === 'cancelled' && is(isPay, 0)
  if (isUnpaid && is((await tryLoadBeforeAction(() => unwrap(getObj(id))))?.isPay, 1))
    throw new ReplyError('该订单已支付，请核对后再操作')
  return sendOnce(
    `${id} ${newStatus}`,
    () => unwrap(request(id)),
    async () => {
      const order = await unwrap(getObj(id))
      return Boolean(order && statusChecks[newStatus](order))
    },
  )
}
