import { getOwnWorker } from '@/areas/workOrders/api/workers'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { saveWorkerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'

/** The service worker that the user is; other pages read the record from the phone. */
export const useWorkerRecord = (): Readonly<Loaded<WorkerRecord>> =>
  useRecord(getOwnWorker, { refreshOnShow: true, onData: (worker) => saveWorkerRecord(worker ?? {}) })
