import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { WorkReport } from '../records/report'

/** Loads all reports that workers have written about an order. */
export const getWorkReports = (
  orderId: string,
): Promise<ScriptReply<{ list?: WorkReport[] | null } | null>> =>
  workOrderRequest(
    'OrderMatching.order_GetWorkDynamic',
    { field_name: 'order_id', field_value: orderId, page: 1, limit: 100 },
    { httpMethod: 'POST', writes: false },
  )
