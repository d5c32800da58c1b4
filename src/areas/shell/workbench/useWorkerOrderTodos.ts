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

/** Workers with a board of their own, and those of the slim edition, have work orders in place of appointments. */
const hasAppointments = config.isShow && !config.userWorkBoard
const route = hasAppointments
  ? 'adminPackage/pages/appointmentList/index'
  : 'workOrderPackage/pages/workorderList/workorderList'

const names = ['shifu.takeOrders', 'shifu.server', 'shifu.servering', 'grouponuser.completed'] as const
/** The tab of each in that list. A mall's work orders have one for what is to be served and what is in service. */
const tabs = hasAppointments
  ? [1, 2, 3, 4]
  : config.isShow
    ? [2, 3, 3, 4]
    : [stages.taken, stages.ready, stages.inService, stages.completed]

/** Asks a list how many it holds. */
async function loadListCount(tab: number, worker_id: string | undefined) {
  if (!hasAppointments)
    return countWorkOrders({ ...tabFilter(workTabs[findTabIndex(String(tab))]!), worker_id })
  // What few workers see is not for everybody's first start.
  const { appointOrderList } = await import('@/areas/appointments/api/appointments')
  return appointOrderList({ page: 1, limit: 1, status: tab as AppointmentStatus })
}

/** What a service worker has to do and, at last, what he has done: each leads to a list, and says how many that holds. */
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
        // Who is no worker yet has no orders.
        count: hasAppointments ? count : loadedFigure(worker, (known) => (known?.id ? count : 0)),
        ...{ route, query: { status: tab } },
      }
    }),
  )
}
