import { unwrap } from '@/api/reply'
import { useFormSubtitle } from '@/components/forms/useFormSubtitle'
import { useOpenerData } from '@/platform/router'
import { sendWorkOrderCommand } from './api/workOrders'
import { orderFromSummary } from './records/workCheck'
import type { ServiceSummary } from './records/workCheck'
import { describeWorkOrder } from './records/workOrder'
import type { WorkOrder } from './records/workOrder'

/** Returns the subtitle of a form about a work order. If the previous page hasn't passed the order, loads its data. */
export const useWorkOrderDescription = (id: string, order = useOpenerData<WorkOrder>()) =>
  useFormSubtitle(order && describeWorkOrder(order), async () => {
    const summary = await unwrap(sendWorkOrderCommand<ServiceSummary | null>('GetServiceData', { id }))
    return summary && describeWorkOrder(orderFromSummary(summary))
  })
