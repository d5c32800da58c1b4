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

/** Tabs of the work order list. Repairs are grouped by `status`, other services by `order_type`. */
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

/** Returns the index of the tab with this `order_type` or `status`, or of the first tab if none matches. */
export const findTabIndex = (groupOrStatus: string | undefined): number =>
  Math.max(
    workTabs.findIndex(({ order_type, status }) => groupOrStatus && is(order_type ?? status, groupOrStatus)),
    0,
  )

/** Returns the filter for the orders of a tab. The caller adds the id of the worker or agent whose orders are listed. */
export function tabFilter(tab: WorkTab): WorkOrderFilter {
  const { order_type = '', status = '' } = tab
  return { user_id: '0', status, order_type, is_self: order_type === 2 ? 0 : 1 }
}

/**
 * Returns the URL parameter that selects a tab of the work order list. Repairs have a tab for each status. Other services have
 * one tab for all current orders (3).
 */
export const tabQueryForStatus = (status: Code | null | undefined): string =>
  String(edition.isRepair ? status : 3)

/**
 * Returns the index of the tab to select after a step of an order is completed.
 * Keeps the current tab if it lists all orders, if the order has no worker, or if the customer has accepted the work.
 */
export function tabAfterStep(tab: number, status: Code | null | undefined): number {
  if (!tab || !hasWorkerAtStatus(status) || isWorkAcceptedByCustomer(status)) return tab
  return findTabIndex(tabQueryForStatus(status))
}
