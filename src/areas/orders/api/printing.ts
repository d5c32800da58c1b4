import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

interface PrintTask {
  task_id?: string
}

/** Starts a shop's cloud printer. */
export const printImage = (data: {
  shopId: string
  imgUrl: string
}): Promise<ReplyEnvelope<{ data?: PrintTask | null } | null>> =>
  restRequest({ url: '/mall/printer/printImg', writes: true, data })

/** How far a print is: SUCCESS counts with the inner code 200 alone; any state but that and FAILURE is under way. */
export const getPrintingInfo = (data: {
  taskId: string
  shopId: string
}): Promise<ReplyEnvelope<{ code?: number | string; data?: { task_state?: string } | null } | null>> =>
  restRequest({
    url: '/mall/printer/getTaskStatus',
    data,
    quiet: true,
  })
