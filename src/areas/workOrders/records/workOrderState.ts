import { is, isEmpty } from '@/common/codes'
import { isAt } from './stages'
import type { WorkOrder } from './workOrder'

interface State {
  text: string
  /** Who acts next: the shop's people, the customer or, once all is over, nobody. */
  turn: 'yours' | 'theirs' | 'over'
}

const refunds: Record<string, State> = {
  1: { text: '售后申请中', turn: 'yours' },
  2: { text: '售后完成', turn: 'over' },
}

/** Schemes and offers wait for the customer. */
function turnOf(order: WorkOrder) {
  if (isAt(order, 'schemeSent', 'priced')) return 'theirs'
  const isYours = isAt(order, 'open', 'taken', 'confirmed', 'unpriced', 'ready', 'inService', 'served')
  return isYours ? 'yours' : 'over'
}

/** How an order stands, or its refund. */
export function stateOf(order: WorkOrder, { ignoresRefund = false } = {}): State {
  const { is_sales, status_txt } = order
  if (ignoresRefund || isEmpty(is_sales) || is(is_sales, 0, -1))
    return { text: status_txt ?? '', turn: turnOf(order) }
  return refunds[String(is_sales)] ?? { text: '售后驳回', turn: 'over' }
}
