/*
 * Sends worker records and loads worker categories. Both writes go through `workerCmd`, with `cmd`
 * after the spread so that a `cmd` in the given object can't replace it.
 */
import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import { workerCmd } from '@/areas/workOrders/api/workers'

export const applyAsWorker = (application: object) => workerCmd({ ...application, cmd: 'add' })

export const saveOwnWorkerProfile = (worker: object) => workerCmd({ ...worker, cmd: 'save' })

export const getWorkerCategories = (): Promise<
  ScriptReply<{ list?: { id: string; name: string }[] } | null>
> =>
  scriptRequest(
    'OrderMatching.worker_WorkerCateList',
    { page: 1, limit: 100 },
    { httpMethod: 'POST', writes: false },
  )
