import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

interface PrintTask {
  task_id?: string
}

export const printImage = (data: {
  shopId: string
  imgUrl: string
}): Promise<ReplyEnvelope<{ data?: PrintTask | null } | null>> =>
  restRequest({ url: '/mall/printer/printImg', writes: true, data })

/**
 * Returns the state of a print task. The picture is printed if the state is "SUCCESS" and the `code` next to it is 200. All
 * states except "SUCCESS" and "FAILURE" mean that the task is still running.
 */
export const getPrintingInfo = (data: {
  taskId: string
  shopId: string
}): Promise<ReplyEnvelope<{ code?: number | string; data?: { task_state?: string } | null } | null>> =>
  restRequest({
    url: '/mall/printer/getTaskStatus',
    data,
    quiet: true,
  })
