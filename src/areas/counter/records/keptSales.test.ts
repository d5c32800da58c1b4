import { expect, test, vi } from 'vitest'
import { saveCurrentShop } from '@/store/records'
import { hasUnpaid, keepSales, keptSales } from './keptSales'
import type { Sale } from './sale'

const stored = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/platform/storage', () => ({
  readRecord: (key: string) => stored.get(key),
  write: (key: string, value: unknown) => stored.set(key, value),
}))

test('each shop keeps its sales while another one is worked in', () => {
  const ordered = (request: string): Sale => ({ tab: 'goods', stage: 'ordered', time: 0, request, held: {} })
  const requests = () => keptSales().map(({ request }) => request)
  saveCurrentShop({ id: '1' })
  keepSales([ordered('apples')])
  saveCurrentShop({ id: '2' })
  expect(requests()).toEqual([])
  keepSales([ordered('haircut')])
  saveCurrentShop({ id: '1' })
  expect(requests()).toEqual(['apples'])
  saveCurrentShop({ id: '3' })
  expect([requests(), hasUnpaid()]).toEqual([[], true])
})
