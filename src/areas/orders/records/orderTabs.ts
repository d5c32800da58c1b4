import { is } from '@/common/codes'
import type { Query } from '@/common/query'
import type { OrderFilter } from '../api/orders'

/** Its name, as a catalogue key or a text, and what it asks for; without a status for all orders. */
export type Tab = readonly [name: string, status?: OrderFilter['status']]

const newOrders: Tab = ['orderList.newOrders', 50]
const toPack: Tab = ['orderList.supplied', 13]

/** Some lists have codes of their own for orders that are done with. */
const tabsWith = ({ second = toPack, evaluated = 4, canceled = 5 } = {}): Tab[] => [
  ['orderList.allOrder'],
  ['orderList.obligation', '0'],
  second,
  ['orderList.WAITDELIVER', 1],
  ['orderList.receiving', 2],
  ['orderList.completed', 3],
  ['orderList.evaluated', evaluated],
  ['orderList.canceled', canceled],
]

export const goodsTabs = tabsWith({ canceled: 6 })
/** New orders stand under two names. */
export const acceptFirstTabs = [newOrders, ...tabsWith({ second: ['待接单', 50], canceled: 6 })]
export const serviceTabs = [newOrders, ...tabsWith()]
export const equityTabs = tabsWith()
export const consultedTabs = serviceTabs.filter((tab) => tab !== toPack)
export const groupTabs = [newOrders, ...tabsWith({ evaluated: 3 })]

/** The place of the tab that a page is opened for, or the first. */
export function startTab(tabs: readonly Tab[], { status, appraisesStatus }: Query): number {
  const isWanted = ([name, code]: Tab) =>
    is(appraisesStatus, 0) ? name === 'orderList.evaluated' : code !== undefined && is(status, code)
  return Math.max(tabs.findIndex(isWanted), 0)
}
