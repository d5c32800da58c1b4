import { expect, test, vi } from 'vitest'
import type { StoredShop } from '@/store/records'
import {
  currentShopId,
  requireSingleShopIdIfAny,
  ownOrCurrentShopId,
  isOtherShop,
  shopIdForSaving,
  shownShopId,
  shownShopIds,
} from './chosenShop'

let shop: StoredShop
let type: string
let own: string | undefined
vi.mock('@/store/records', () => ({ currentShop: () => shop }))
vi.mock('@/store/service', async (original) => ({
  ...(await original<object>()),
  getUser: () => ({ type, shopId: own }),
}))

const tenant = { id: '-1' }
const agency = { id: '1', ids: '1,2' }

test.each<[string, StoredShop]>([
  ['no shop', {}],
  ["the tenant's dashboard", tenant],
  ["an agent's dashboard", agency],
])('in %s nothing new is kept, and a stored record stays where it is', (_, chosen) => {
  shop = chosen
  expect(currentShopId).toThrow('请先选择门店')
  expect(() => shopIdForSaving({ shopId: '1' })).toThrow('请先选择门店')
  expect(shopIdForSaving({ id: '7', shopId: '3' })).toBe('3')
  expect(isOtherShop('1')).toBe(true)
  if (chosen.id) expect(requireSingleShopIdIfAny).toThrow('请先选择门店')
  else expect(requireSingleShopIdIfAny()).toBe('')
})

test.each([
  ['3', { id: '1' }, '3'],
  ['3', tenant, '3'],
  [undefined, { id: '1' }, '1'],
  ['-1', { id: '1' }, '1'],
])('with the own shop %s, working in %o, a page about the own one is about %s', (mine, chosen, home) => {
  own = mine
  shop = chosen
  expect(ownOrCurrentShopId()).toBe(home)
})

test('an agent of a single shop works in it', () => {
  shop = { id: '1', ids: '1' }
  expect([currentShopId(), shownShopId(), isOtherShop('1'), isOtherShop('2')]).toEqual([
    '1',
    '1',
    false,
    true,
  ])
})

test.each<[string, string, StoredShop, string, string | undefined]>([
  ["an agent's dashboard are all his shops, never the first for all", '5', agency, '1,2', undefined],
  ["an administrator's dashboard has an id of its own", '1', tenant, '-1', '-1'],
  ['until he chooses a shop he sees the whole tenant', '1', {}, '-1', undefined],
  ['whoever works in no shop sees none', '4', {}, '', undefined],
])('%s', (_, user, chosen, ids, id) => {
  shop = chosen
  type = user
  expect(shownShopIds()).toBe(ids)
  if (chosen === agency) expect(shownShopId).toThrow('请先选择门店')
  else expect(shownShopId()).toBe(id)
})
