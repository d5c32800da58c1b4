import { scriptRequest } from '@/api/clients/signed'
import { workerCmd } from '@/areas/workOrders/api/workers'

export const registerWorker = (worker: object) => workerCmd({ ...worker, cmd: 'add' })

export const saveWorker = (worker: object) => workerCmd({ ...worker, cmd: 'save' })

export const getWorkerCategories = () =>
  scriptRequest<{ list?: { id: string; name: string }[] } | null>(
    'OrderMatching.worker_WorkerCateList',
    { page: 1, limit: 100 },
    { httpMethod: 'POST', writes: false },
  )
