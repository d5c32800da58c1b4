import { shallowRef } from 'vue'
import { requestPHP } from '@/api/util/admin'
import { saveWorkerRecord } from '@/store/records'
import type { WorkerRecord } from '@/store/records'
import { getLoginAccessToken } from '@/store/service'

/** The service worker that the user is; other pages read the record from the phone. */
export function useWorkerRecord() {
  const workerId = shallowRef('')
  async function load() {
    const token = getLoginAccessToken()
    if (!token) return
    const fields = { cmd: 'get', cmd_value: '1', user_id: token.id }
    const { code, data } = await requestPHP<WorkerRecord | null>('OrderMatching.worker_WorkerCmd', fields, {
      httpMethod: 'POST',
    })
    if (code !== 0 || getLoginAccessToken()?.id !== token.id) return
    saveWorkerRecord(data ?? {})
    workerId.value = data?.id ?? ''
  }
  void load()
  return workerId
}
