import { is } from '@/common/codes'
import type { Staff } from './orderButtons'
import { isCancelled, isAwaitingAcceptance } from './orderInfo'
import type { OrderInfo } from './orderInfo'

export type OrderStep = 'accept' | 'take' | 'send' | 'review' | 'decline' | 'cancel'

/**
 * Whether the shop can accept the order. Services, service bundles, consultations and meals can always be accepted, goods only by
 * some tenants.
 */
const canAccept = (order: Partial<OrderInfo>, tenant: Staff['tenant']) =>
  isAwaitingAcceptance(order) &&
  (is(order.orderType, 2, 4, 5, 7) || (is(order.orderType, 1) && tenant !== 'other'))

/** Returns the steps that the user can take with an order. The next step comes first, decline and cancel come last. */
export function availableOrderSteps(
  order: Partial<OrderInfo>,
  { mayEdit, tenant }: Pick<Staff, 'mayEdit' | 'tenant'>,
): OrderStep[] {
  const { isPay, status, deliveryWay, noGoodsType } = order
  const isWaiting = canAccept(order, tenant)
  const steps: OrderStep[] = []
  if (mayEdit && isWaiting) steps.push('accept')
  if (mayEdit && is(status, 1) && is(deliveryWay, 2)) steps.push('take')
  else if (mayEdit && is(status, 1) && !is(noGoodsType, 1)) steps.push('send')
  if (is(status, 9)) steps.push('review')
  if (mayEdit && isWaiting) steps.push('decline')
  if (mayEdit && is(isPay, 0) && !isCancelled(order)) steps.push('cancel')
  return steps
}
