/*
 * Checks which tab an order list opens for the given page parameters, by comparing the name of the
 * tab at the returned index.
 */
import { expect, test } from 'vitest'
import { acceptFirstTabs, equityTabs, goodsTabs, groupTabs, serviceTabs, initialTabIndex } from './orderTabs'

// An unknown status such as "77" falls back to the first tab, which differs between lists. In
// `groupTabs`, completed and evaluated share status 3, so only `appraisesStatus` "0" leads to the
// evaluated tab.
test.each([
  [goodsTabs, {}, 'orderList.allOrder'],
  [goodsTabs, { status: '0' }, 'orderList.obligation'],
  [goodsTabs, { status: '6' }, 'orderList.canceled'],
  [goodsTabs, { status: '3' }, 'orderList.completed'],
  [goodsTabs, { status: '3', appraisesStatus: '0' }, 'orderList.evaluated'],
  [goodsTabs, { status: '77' }, 'orderList.allOrder'],
  [acceptFirstTabs, {}, 'orderList.newOrders'],
  [acceptFirstTabs, { status: '1' }, 'orderList.WAITDELIVER'],
  [serviceTabs, {}, 'orderList.newOrders'],
  [equityTabs, { status: '5' }, 'orderList.canceled'],
  [groupTabs, { status: '3' }, 'orderList.completed'],
  [groupTabs, { status: '3', appraisesStatus: '0' }, 'orderList.evaluated'],
])("opens an order list in the tab that matches the page's parameters (%#)", (tabs, query, name) => {
  expect(tabs[initialTabIndex(tabs, query)]![0]).toBe(name)
})
