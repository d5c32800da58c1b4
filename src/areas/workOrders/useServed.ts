import { unwrap } from '@/api/reply'
import { useAbout } from '@/components/forms/useAbout'
import { useHanded } from '@/platform/router'
import { workOrderCmd } from './api/workOrders'
import { orderIn } from './records/workCheck'
import type { ServiceSummary } from './records/workCheck'
import { askedWork } from './records/workOrder'
import type { WorkOrder } from './records/workOrder'

/** Which order a step's page is about, in a line. The list hands the order over. */
export const useServed = (id: string, order = useHanded<WorkOrder>()) =>
  useAbout(order && askedWork(order), async () => {
    const summary = await unwrap(workOrderCmd<ServiceSummary | null>('GetServiceData', { id }))
    return summary && askedWork(orderIn(summary))
  })
