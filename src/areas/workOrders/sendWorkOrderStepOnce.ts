import { isRefusal, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { tryQuietly, createSendOnce } from '@/components/requests/lostAnswers'
import { getWorkOrder, sendWorkOrderCommand } from './api/workOrders'
import type { WorkOrderCommand } from './api/workOrders'
import { hasReachedStage } from './records/workOrderDetail'
import type { ExpectedStage } from './records/workOrderDetail'

const sendOnce = createSendOnce()

/**
 * Sends a step of a work order only once, e.g. that a worker accepts the order. If the response is lost or an error, the order's
 * stage shows whether the step has already succeeded.
 */
export async function sendWorkOrderStepOnce(
  command: WorkOrderCommand,
  fields: { id: string; [field: string]: unknown },
  order_no: string | undefined,
  expected: ExpectedStage,
): Promise<void> {
  async function isDone() {
    if (!order_no) return false
    const order = (await unwrap(getWorkOrder(order_no))) ?? {}
    // A link could contain the number of another order.
    return is(order.info?.id ?? fields.id, fields.id) && hasReachedStage(order, expected)
  }
  try {
    await sendOnce(`${command} ${fields.id}`, () => unwrap(sendWorkOrderCommand(command, fields)), isDone)
  } catch (failure) {
    // A refused signature of the customer is always reported, because the order may already have been accepted with another one.
    if (!isRefusal(failure) || expected.stage === 'accepted' || !(await tryQuietly(isDone))) throw failure
  }
}
