import { getOwnWorker } from '@/areas/workOrders/api/workers'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { saveWorkerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'

/** Loads the worker record of the signed-in user and stores it on the phone for other pages. */
export const useWorkerRecord = (): Readonly<Loaded<WorkerRecord>> =>
  useRecord(getOwnWorker, { refreshOnShow: true, onData: (worker) => saveWorkerRecord(worker ?? {}) })
