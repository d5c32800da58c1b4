import { expect, test, vi } from 'vitest'
import type { CurrentShop } from '@/store/records'
import { currentShopId, shopOf } from './chosenShop'

let shop: CurrentShop
vi.mock('@/store/records', () => ({ currentShop: () => shop }))

test.each<[string, CurrentShop]>([
  ['no shop', {}],
  ["the tenant's dashboard", { id: '-1' }],
  ["an agent's dashboard", { id: '1', ids: '1,2' }],
])('in %s nothing new is kept, and a stored record stays where it is', (_, chosen) => {
  shop = chosen
  expect(currentShopId).toThrow('请先选择门店')
  expect(() => shopOf({ shopId: '1' })).toThrow('请先选择门店')
  expect(shopOf({ id: '7', shopId: '3' })).toBe('3')
})

test('an agent of a single shop works in it', () => {
  shop = { id: '1', ids: '1' }
  expect(currentShopId()).toBe('1')
})
