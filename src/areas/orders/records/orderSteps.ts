import { is } from '@/common/codes'
import type { OrderInfo } from './orderInfo'

export type OrderStep = 'cancel' | 'take' | 'send' | 'review'

/** What can be done with an order now. Checking a payment takes no right to change orders. */
export function stepsOf({ isPay, status, deliveryWay }: Partial<OrderInfo>, mayEdit: boolean): OrderStep[] {
  const steps: OrderStep[] = []
  if (mayEdit && is(isPay, 0)) steps.push('cancel')
  if (mayEdit && is(status, 1)) steps.push(is(deliveryWay, 2) ? 'take' : 'send')
  if (is(status, 9)) steps.push('review')
  return steps
}
