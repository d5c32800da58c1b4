import { ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { saveWorkerRecord, workerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'
import { getOwnWorker } from './api/workers'
import { notAWorkerMessage } from './records/edition'

/** The worker that the user is, if he is one. The workbench, where the phone learns it, may not have been shown yet. */
export async function loadOwnWorker(): Promise<WorkerRecord> {
  const known = workerRecord()
  if (known.id) return known
  const worker = (await unwrap(asPageLoad(getOwnWorker))) ?? {}
  if (worker.id) saveWorkerRecord(worker)
  return worker
}

/** The same for what nobody else may do: without a worker's id an order would be given to nobody. */
export async function requireOwnWorkerId(): Promise<{ worker_id: string }> {
  const { id: worker_id } = await loadOwnWorker()
  if (!worker_id) throw new ReplyError(`${notAWorkerMessage}，不能接单`)
  return { worker_id }
}
