import { Refused, unwrap } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { tryReadLatest } from '@/components/requests/readLatest'
import { operaFaultReport, wordOfDone } from './api/faultReports'
import type { FaultApply } from './records/faultApply'

/** Decides on a fault report, unless it isn't open for that any more: the service would take what a second phone says as well. */
export async function decide(id: string, status: 1 | -1, isOpen: (report: FaultApply) => boolean) {
  const now = await tryReadLatest(() => unwrap(operaFaultReport({ cmd: 'get', id })))
  if (now && !isEmpty(now.status) && !isOpen(now)) throw new Refused('该报修单已审核')
  return wordOfDone(await operaFaultReport({ cmd: 'save', id, status }))
}
