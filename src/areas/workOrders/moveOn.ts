import { isRefusal, taken } from '@/api/reply'
import { answerTo, arrives } from '@/components/asking/lostAnswers'
import { workOrderCmd } from './api/workOrders'
import type { Command } from './api/workOrders'
import type { WorkOrderDetail } from './records/workOrderDetail'

/**
 * Takes an order on by a step that shows in the order itself. After a lost answer `hasMoved` looks for it there, as long as
 * the page knows the order's number.
 */
export async function moveOn(
  cmd: Command,
  fields: { id: string; [field: string]: unknown },
  order_no: string | undefined,
  hasMoved: (order: WorkOrderDetail) => boolean,
): Promise<void> {
  async function isDone() {
    if (!order_no) return false
    return hasMoved((await taken(workOrderCmd<WorkOrderDetail | null>('SeeWork', { order_no }))) ?? {})
  }
  try {
    await arrives(() => taken(workOrderCmd(cmd, fields)), isDone)
  } catch (failure) {
    // Whoever tries again after nobody could tell is refused what is done already.
    if (!isRefusal(failure) || !(await answerTo(isDone))) throw failure
  }
}
