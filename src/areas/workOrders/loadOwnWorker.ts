import { ReplyError, unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { saveWorkerRecord, workerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'
import { getOwnWorker } from './api/workers'
import { notAWorkerMessage } from './records/edition'

/**
 * Returns the user's own worker record. Loads the record if it isn't stored on the phone yet. Empty if the user isn't a worker.
 */
export async function loadOwnWorker(): Promise<WorkerRecord> {
  const known = workerRecord()
  if (known.id) return known
  const worker = (await unwrap(asPageLoad(getOwnWorker))) ?? {}
  if (worker.id) saveWorkerRecord(worker)
  return worker
}

/** Returns the user's worker id. Throws if the user isn't a worker. */
export async function requireOwnWorkerId(): Promise<{ worker_id: string }> {
  const { id: worker_id } = await loadOwnWorker()
  if (!worker_id) throw new ReplyError(`${notAWorkerMessage}，不能接单`)
  return { worker_id }
}
