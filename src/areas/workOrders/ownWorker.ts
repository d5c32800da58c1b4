import { forPage } from '@/api/ask'
import { taken } from '@/api/reply'
import { saveWorkerRecord, workerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'
import { getWorker } from './api/workers'

/** The worker that the user is, if he is one. The workbench, where the phone learns it, may not have been shown yet. */
export async function ownWorker(): Promise<WorkerRecord> {
  const known = workerRecord()
  if (known.id) return known
  const worker = (await taken(forPage(getWorker))) ?? {}
  if (worker.id) saveWorkerRecord(worker)
  return worker
}
