import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { WorkOrderFilter } from '@/areas/workOrders/api/workOrders'
import type { Code } from '@/common/codes'

/** Loads the number of work orders that match a filter, for display on the workbench. */
export const countWorkOrders = (
  fields: WorkOrderFilter,
): Promise<ScriptReply<{ total?: Code | null } | null>> =>
  scriptRequest(
    'OrderMatching.order_GetWorkOrderList',
    { page: 1, limit: 1, ...fields },
    { httpMethod: 'POST', writes: false },
  )
