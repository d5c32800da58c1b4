import { isRefusal, unwrap } from '@/api/reply'
import { tryQuietly, createSendOnce } from '@/components/requests/lostAnswers'
import { getWorkOrder, sendWorkOrderCommand } from './api/workOrders'
import type { WorkOrderCommand } from './api/workOrders'
import { hasReachedStage } from './records/workOrderDetail'
import type { ExpectedStage } from './records/workOrderDetail'

const sendOnce = createSendOnce()

/**
 * Takes an order on by a step that shows in the order itself. After a lost answer it is looked for there, as long as the page
 * knows the order's number. A refusal is one: a colleague may have the order now, or a customer have signed something else.
 * But whoever lost the app while he waited for the answer is not refused an order that he has taken or confirmed.
 */
export async function sendWorkOrderStepOnce(
  command: WorkOrderCommand,
  fields: { id: string; [field: string]: unknown },
  order_no: string | undefined,
  expected: ExpectedStage,
): Promise<void> {
  async function isDone() {
    if (!order_no) return false
    return hasReachedStage((await unwrap(getWorkOrder(order_no))) ?? {}, expected)
  }
  try {
    await sendOnce(`${command} ${fields.id}`, () => unwrap(sendWorkOrderCommand(command, fields)), isDone)
  } catch (failure) {
    if (!isRefusal(failure) || expected.stage === 'accepted' || !(await tryQuietly(isDone))) throw failure
  }
}
