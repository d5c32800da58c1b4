import { computed } from 'vue'
import type { ComputedRef } from 'vue'
import type { AppointmentStatus } from '@/areas/appointments/records/appointment'
import { stages } from '@/areas/workOrders/records/stages'
import { tabFilter, findTabIndex, workTabs } from '@/areas/workOrders/records/workTabs'
import type { Code } from '@/common/codes'
import { loadedFigure } from '@/components/requests/loadedFigure'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { config } from '@/config'
import { t } from '@/locales'
import type { WorkerRecord } from '@/store/records'
import { countWorkOrders } from '../api/workOrderCounts'
import type { Todo } from './TodoCard.vue'

/** Whether the tenant's workers have appointments. Otherwise, they have work orders. */
const hasAppointments = config.isShow && !config.userWorkBoard
const route = hasAppointments
  ? 'adminPackage/pages/appointmentList/index'
  : 'workOrderPackage/pages/workorderList/workorderList'

const names = ['shifu.takeOrders', 'shifu.server', 'shifu.servering', 'grouponuser.completed'] as const
/** Codes of the tabs that list a worker's orders, one for each status in `names`. Two statuses can share a tab. */
const tabs = hasAppointments
  ? [1, 2, 3, 4]
  : config.isShow
    ? [2, 3, 3, 4]
    : [stages.taken, stages.ready, stages.inService, stages.completed]

/** Loads the number of appointments or work orders that a worker has in a tab, e.g. "in service". */
async function loadListCount(tab: number, worker_id: string | undefined) {
  if (!hasAppointments)
    return countWorkOrders({ ...tabFilter(workTabs[findTabIndex(String(tab))]!), worker_id })
  // Only few workers need this module, so it is loaded on demand.
  const { appointOrderList } = await import('@/areas/appointments/api/appointments')
  return appointOrderList({ page: 1, limit: 1, status: tab as AppointmentStatus })
}

/** Returns a worker's tasks for the workbench: one for each order status, e.g. "in service", with the number of orders. */
export function useWorkerOrderTodos(worker: Readonly<Loaded<WorkerRecord>>): ComputedRef<Todo[]> {
  const lists = [...new Set(tabs)].map((tab) => ({
    tab,
    held: useRecord<{ total?: Code | null; count?: Code | null }>(
      () => (worker.data?.id || hasAppointments ? loadListCount(tab, worker.data?.id) : undefined),
      { reloadOn: () => worker.data?.id, refreshOnShow: true },
    ),
  }))

  return computed(() =>
    lists.map(({ tab, held }): Todo => {
      const count = loadedFigure(held, (list) => list?.total ?? list?.count ?? 0)
      return {
        label: names
          .filter((_, at) => tabs[at] === tab)
          .map(t)
          .join('/'),
        // Users who aren't registered as workers yet have no orders.
        count: hasAppointments ? count : loadedFigure(worker, (known) => (known?.id ? count : 0)),
        ...{ route, query: { status: tab } },
      }
    }),
  )
}
