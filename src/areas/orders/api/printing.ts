import { restRequest } from '@/api/clients/rest'

interface PrintTask {
  task_id?: string
}

/** Starts a shop's cloud printer. */
export const printImage = (data: { shopId: string; imgUrl: string }) =>
  restRequest<{ data?: PrintTask | null } | null>({ url: '/mall/printer/printImg', writes: true, data })

/** How far a print is: SUCCESS counts with the inner code 200 alone; any state but that and FAILURE is under way. */
export const getPrintingInfo = (data: { taskId: string; shopId: string }) =>
  restRequest<{ code?: number | string; data?: { task_state?: string } | null } | null>({
    url: '/mall/printer/getTaskStatus',
    data,
    quiet: true,
  })
