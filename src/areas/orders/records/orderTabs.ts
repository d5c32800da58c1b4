import { is } from '@/common/codes'
import type { Query } from '@/common/query'
import type { OrderFilter } from '../api/orders'

/** Its name, as a catalogue key or a text, and what it asks for; without a status for all orders. */
export type OrderTab = readonly [name: string, status?: OrderFilter['status']]

const newOrdersTab: OrderTab = ['orderList.newOrders', 50]
const packingTab: OrderTab = ['orderList.supplied', 13]

/** Some lists have codes of their own for orders that are done with. */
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
/** New orders stand under two names. */
export const acceptFirstTabs = [newOrdersTab, ...statusTabs({ second: ['待接单', 50], canceled: 6 })]
export const serviceTabs = [newOrdersTab, ...statusTabs()]
export const equityTabs = statusTabs()
export const consultationTabs = serviceTabs.filter((tab) => tab !== packingTab)
export const groupTabs = [newOrdersTab, ...statusTabs({ evaluated: 3 })]

/** The place of the tab that a page is opened for, or the first. */
export function initialTabIndex(tabs: readonly OrderTab[], { status, appraisesStatus }: Query): number {
  const isWanted = ([name, code]: OrderTab) =>
    is(appraisesStatus, 0) ? name === 'orderList.evaluated' : code !== undefined && is(status, code)
  return Math.max(tabs.findIndex(isWanted), 0)
}
