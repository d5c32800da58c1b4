/*
 * Runs the sales storage on a map instead of the platform storage. The tests cover two boundaries:
 * between the shops of one user, and between two storage functions that write to the same shop's
 * list.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { saveCurrentShop } from '@/store/records'
import type { Sale } from './sale'
import {
  createSalesStorage,
  removeStoredSale,
  isAnyStoredSaleAwaitingPayment,
  storedUnfinishedSales,
} from './storedSales'

const stored = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/platform/storage', () => ({
  storedRecord: (key: string) => stored.get(key),
  storeValue: (key: string, value: unknown) => stored.set(key, value),
}))

const ordered = (key: string): Sale => ({
  key,
  tab: 'goods',
  stage: 'ordered',
  time: 0,
  order: { orderNo: key },
  held: {},
})
const kept = () => storedUnfinishedSales().map(({ key }) => key)

// Both tests use shop 1, so sales left in the map would show up in the next test.
beforeEach(() => stored.clear())

test('keeps the unfinished sales of each shop separate', () => {
  saveCurrentShop({ id: '1' })
  createSalesStorage()([ordered('apples')])
  saveCurrentShop({ id: '2' })
  expect(kept()).toEqual([])
  createSalesStorage()([ordered('haircut')])
  saveCurrentShop({ id: '1' })
  expect(kept()).toEqual(['apples'])
  saveCurrentShop({ id: '3' })
  expect([kept(), isAnyStoredSaleAwaitingPayment()]).toEqual([[], true])
})

test('keeps the unpaid sales that the counter has stored in another browser tab', () => {
  saveCurrentShop({ id: '1' })
  const [first, second] = [createSalesStorage(), createSalesStorage()]
  first([ordered('apples')])
  second([ordered('apples'), ordered('pears')])
  // `first` has never passed on the pears, so they count as another counter's sale and are put
  // before its own list.
  first([ordered('apples'), ordered('figs')])
  expect(kept()).toEqual(['pears', 'apples', 'figs'])
  // Without a bill, the order number identifies the sale, and `ordered` sets it to the key.
  removeStoredSale('figs')
  // The empty list drops the apples, which `first` had stored itself, but not the pears.
  first([])
  expect(kept()).toEqual(['pears'])
})
