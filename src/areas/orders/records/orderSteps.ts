import { is } from '@/common/codes'
import { isCancelled } from './orderInfo'
import type { OrderInfo } from './orderInfo'

export type OrderStep = 'cancel' | 'take' | 'send' | 'review'

/**
 * What can be done with an order now. Checking a payment takes no right to change orders, and what the platform sends is not
 * the shop's to send.
 */
export function stepsOf(order: Partial<OrderInfo>, mayEdit: boolean): OrderStep[] {
  const { isPay, status, deliveryWay, noGoodsType } = order
  const steps: OrderStep[] = []
  if (mayEdit && is(isPay, 0) && !isCancelled(order)) steps.push('cancel')
  if (mayEdit && is(status, 1) && is(deliveryWay, 2)) steps.push('take')
  else if (mayEdit && is(status, 1) && !is(noGoodsType, 1)) steps.push('send')
  if (is(status, 9)) steps.push('review')
  return steps
}
