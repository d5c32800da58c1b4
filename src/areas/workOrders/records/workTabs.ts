import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { WorkOrderFilter } from '../api/workOrders'
import { edition } from './edition'
import { stages } from './stages'
import { hasWorkerAtStatus, isWorkAcceptedByCustomer } from './workOrderDetail'

interface WorkTab {
  label: string
  order_type?: WorkOrderFilter['order_type']
  status?: number
}

const allTab = { label: '全部订单' }

/** A mall sorts its work orders into groups, repairs go by their status. */
export const workTabs: readonly WorkTab[] = edition.isRepair
  ? [
      allTab,
      { label: '待接单', status: stages.taken },
      { label: '待服务', status: stages.ready },
      { label: '服务中', status: stages.inService },
      { label: '待验收', status: stages.served },
      { label: '已完成', status: stages.completed },
    ]
  : [
      allTab,
      { label: '待确定', order_type: 2 },
      { label: '服务中', order_type: 3 },
      { label: '已完成', order_type: 4 },
    ]

/** The tab that whoever opens the list asks for, by its group or its status; the first where there is none. */
export const findTabIndex = (groupOrStatus: string | undefined): number =>
  Math.max(
    workTabs.findIndex(({ order_type, status }) => groupOrStatus && is(order_type ?? status, groupOrStatus)),
    0,
  )

/** What a tab holds, beside whose orders they are. */
export function tabFilter(tab: WorkTab): WorkOrderFilter {
  const { order_type = '', status = '' } = tab
  return { user_id: '0', status, order_type, is_self: order_type === 2 ? 0 : 1 }
}

/** What the list is opened with for orders that somebody serves at this stage. */
export const tabQueryForStatus = (status: Code | null | undefined): string =>
  String(edition.isRepair ? status : 3)

/**
 * Where the next step of an order waits, after one that was begun on a tab. The first one holds them all; without a worker it is
 * in none. Once it is accepted nothing is left to do, and the user goes on with the others of his tab.
 */
export function tabAfterStep(tab: number, status: Code | null | undefined): number {
  if (!tab || !hasWorkerAtStatus(status) || isWorkAcceptedByCustomer(status)) return tab
  return findTabIndex(tabQueryForStatus(status))
}
