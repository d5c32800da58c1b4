import { requestPHP } from '@/api/util/admin'
import { useRecord } from '@/components/useRecord'
import { saveWorkerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'
import { getLoginAccessToken } from '@/store/service'

/** The service worker that the user is; other pages read the record from the phone. */
export const useWorkerRecord = () =>
  useRecord(
    () =>
      requestPHP<WorkerRecord | null>(
        'OrderMatching.worker_WorkerCmd',
        { cmd: 'get', cmd_value: '1', user_id: getLoginAccessToken()?.id },
        { httpMethod: 'POST' },
      ),
    { refreshOnShow: true, keep: (worker) => saveWorkerRecord(worker ?? {}) },
  )
