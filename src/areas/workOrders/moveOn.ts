import { isRefusal, unwrap } from '@/api/reply'
import { tryQuietly, createOnce } from '@/components/requests/lostAnswers'
import { getWorkOrder, workOrderCmd } from './api/workOrders'
import type { Command } from './api/workOrders'
import { hasReached } from './records/workOrderDetail'
import type { Reached } from './records/workOrderDetail'

const once = createOnce()

/**
 * Takes an order on by a step that shows in the order itself. After a lost answer it is looked for there, as long as the page
 * knows the order's number. A refusal is one: a colleague may have the order now, or a customer have signed something else.
 * But whoever lost the app while he waited for the answer is not refused an order that he has taken or confirmed.
 */
export async function moveOn(
  command: Command,
  fields: { id: string; [field: string]: unknown },
  order_no: string | undefined,
  expected: Reached,
): Promise<void> {
  async function isDone() {
    if (!order_no) return false
    return hasReached((await unwrap(getWorkOrder(order_no))) ?? {}, expected)
  }
  try {
    await once(`${command} ${fields.id}`, () => unwrap(workOrderCmd(command, fields)), isDone)
  } catch (failure) {
    if (!isRefusal(failure) || expected.stage === 'accepted' || !(await tryQuietly(isDone))) throw failure
  }
}
