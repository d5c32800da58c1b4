import { taken } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { is } from '@/common/codes'
import { createOnce } from '@/components/asking/lostAnswers'
import { getObj } from './api/orders'
import { isCancelled, isHandedOver } from './records/orderInfo'
import type { OrderInfo } from './records/orderInfo'

/** What an order is like after a step. */
const outcomes = {
  cancelled: isCancelled,
  accepted: ({ deliveryStatus }: OrderInfo) => Number(deliveryStatus) > 0,
  cooked: ({ storeMeal }: OrderInfo) => is(storeMeal, 1),
  paid: ({ isPay }: OrderInfo) => is(isPay, 1),
  packed: ({ status }: OrderInfo) => is(status, 1, 2),
  sent: ({ status }: OrderInfo) => is(status, 2),
  fetched: isHandedOver,
}

const once = createOnce()

/** Takes a step on an order. Where the answer is lost, the order itself tells whether that was done. */
export const moveOrder = (
  { id }: Pick<OrderInfo, 'id'>,
  step: (id: string) => Promise<ReplyEnvelope<unknown>>,
  outcome: keyof typeof outcomes,
) =>
  once(
    `${id} ${outcome}`,
    () => taken(step(id)),
    async () => {
      const order = await taken(getObj(id))
      return Boolean(order && outcomes[outcome](order))
    },
  )
