import { is, isEmpty } from '@/common/codes'
import { isAtStage } from './stages'
import type { WorkOrder } from './workOrder'

interface WorkOrderState {
  text: string
  /** Who has to act next. yours: the shop's staff, theirs: the customer, over: nobody. */
  turn: 'yours' | 'theirs' | 'over'
}

const refundStates: Record<string, WorkOrderState> = {
  1: { text: '售后申请中', turn: 'yours' },
  2: { text: '售后完成', turn: 'over' },
}

/** Returns who has to act next. Orders with a proposal or a price offer wait for the customer. */
function nextTurn(order: WorkOrder) {
  if (isAtStage(order, 'schemeSent', 'priced')) return 'theirs'
  const isYours = isAtStage(order, 'open', 'taken', 'confirmed', 'unpriced', 'ready', 'inService', 'served')
  return isYours ? 'yours' : 'over'
}

/** Returns the state of an order, or of its refund if there is one. */
export function workOrderState(
  order: WorkOrder,
  { ignoresRefund = false } = {},
): { text: string; turn: 'yours' | 'theirs' | 'over' } {
  const { is_sales, status_txt } = order
  if (ignoresRefund || isEmpty(is_sales) || is(is_sales, 0, -1))
    return { text: status_txt ?? '', turn: nextTurn(order) }
  return refundStates[String(is_sales)] ?? { text: '售后驳回', turn: 'over' }
}
