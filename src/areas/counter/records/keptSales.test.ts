/*
 * Checks the stored sales against an in-memory map that stands in for the platform storage.
 * Keepers write lists for the current shop, and the assertions read them back through `keptSales`,
 * so each test has to choose a shop before it keeps anything.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { saveCurrentShop } from '@/store/records'
import { createSalesKeeper, forgetPaid, hasUnpaid, keptSales } from './keptSales'
import type { Sale } from './sale'

/**
 * `vi.mock` is moved above the imports, so the map its factory uses has to be hoisted too.
 */
const stored = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/platform/storage', () => ({
  readRecord: (key: string) => stored.get(key),
  write: (key: string, value: unknown) => stored.set(key, value),
}))

/**
 * The empty `held` object is truthy, which alone keeps an `ordered` sale in the list.
 */
const ordered = (key: string): Sale => ({
  key,
  tab: 'goods',
  stage: 'ordered',
  time: 0,
  order: { orderNo: key },
  held: {},
})
const kept = () => keptSales().map(({ key }) => key)

beforeEach(() => stored.clear())

test('each shop keeps its sales while another one is worked in', () => {
  saveCurrentShop({ id: '1' })
  createSalesKeeper()([ordered('apples')])
  saveCurrentShop({ id: '2' })
  expect(kept()).toEqual([])
  createSalesKeeper()([ordered('haircut')])
  saveCurrentShop({ id: '1' })
  expect(kept()).toEqual(['apples'])
  saveCurrentShop({ id: '3' })
  // Shop 3 has no list, but `hasUnpaid` looks through the lists of all shops.
  expect([kept(), hasUnpaid()]).toEqual([[], true])
})

test('a counter forgets nothing that another one waits for', () => {
  saveCurrentShop({ id: '1' })
  const [first, second] = [createSalesKeeper(), createSalesKeeper()]
  first([ordered('apples')])
  second([ordered('apples'), ordered('pears')])
  first([ordered('apples'), ordered('figs')])
  expect(kept()).toEqual(['pears', 'apples', 'figs'])
  forgetPaid('figs')
  first([])
  expect(kept()).toEqual(['pears'])
})
