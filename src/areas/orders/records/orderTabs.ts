import { is } from '@/common/codes'
import type { Query } from '@/common/query'
import type { OrderFilter } from '../api/orders'

/** Tab of an order list. The name can be a translation key. Without a status, the tab shows all orders. */
export type OrderTab = readonly [name: string, status?: OrderFilter['status']]

const newOrdersTab: OrderTab = ['orderList.newOrders', 50]
const packingTab: OrderTab = ['orderList.supplied', 13]

/**
 * Returns the tabs of an order list. The status codes for orders to be reviewed and for cancelled orders depend on the type of
 * orders.
 */
const statusTabs = ({ second = packingTab, evaluated = 4, canceled = 5 } = {}): OrderTab[] => [
  ['orderList.allOrder'],
  ['orderList.obligation', '0'],
  second,
  ['orderList.WAITDELIVER', 1],
  ['orderList.receiving', 2],
  ['orderList.completed', 3],
  ['orderList.evaluated', evaluated],
  ['orderList.canceled', canceled],
]

export const goodsTabs = statusTabs({ canceled: 6 })
/**
 * Tabs for shops that have to accept each order before processing it. New orders (status 50) are shown in two tabs, "新订单" and
 * "待接单".
 */
export const acceptFirstTabs = [newOrdersTab, ...statusTabs({ second: ['待接单', 50], canceled: 6 })]
export const serviceTabs = [newOrdersTab, ...statusTabs()]
export const equityTabs = statusTabs()
export const consultationTabs = serviceTabs.filter((tab) => tab !== packingTab)
export const groupTabs = [newOrdersTab, ...statusTabs({ evaluated: 3 })]

/** Returns the index of the tab that matches the page's parameters, or 0. */
export function initialTabIndex(tabs: readonly OrderTab[], { status, appraisesStatus }: Query): number {
  const isWanted = ([name, code]: OrderTab) =>
    is(appraisesStatus, 0) ? name === 'orderList.evaluated' : code !== undefined && is(status, code)
  return Math.max(tabs.findIndex(isWanted), 0)
}
