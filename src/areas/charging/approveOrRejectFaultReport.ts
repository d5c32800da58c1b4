/*
 * Reads the fault report again right before saving the decision, so that a decision made in the
 * meantime stops this one with an error.
 */
import { ReplyError, unwrap } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import { operaFaultReport, requireSuccessMessage } from './api/faultReports'
import type { FaultApply } from './records/faultApply'

/** Approves or rejects a fault report. First checks that no colleague has already decided. */
export async function approveOrRejectFaultReport(
  id: string,
  status: 1 | -1,
  isOpen: (report: FaultApply) => boolean,
): Promise<string> {
  const now = await tryLoadBeforeAction(() => unwrap(operaFaultReport({ cmd: 'get', id })))
  // Without a loaded report or a status, the check is skipped and the decision is still sent.
  if (now && !isEmpty(now.status) && !isOpen(now)) throw new ReplyError('该报修单已审核')
  return requireSuccessMessage(await operaFaultReport({ cmd: 'save', id, status }))
}
