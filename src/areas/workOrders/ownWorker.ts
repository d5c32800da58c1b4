import { taken } from '@/api/reply'
import { saveWorkerRecord, workerRecord } from '@/store/records'
import { getWorker } from './api/workers'

/**
 * The id of the worker that the user is, if he is one. The workbench, where the phone learns it, may not have been shown yet;
 * the pages of an order's steps read it from the phone.
 */
export async function ownWorkerId(): Promise<string | undefined> {
  const known = workerRecord().id
  if (known) return known
  const worker = await taken(getWorker())
  if (worker) saveWorkerRecord(worker)
  return worker?.id
}
