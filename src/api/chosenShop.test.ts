/*
 * Checks which shop id a request gets, depending on the selected shop and the user. The mocked
 * stores read `shop`, `type` and `own` at each call, so a test sets these variables before it
 * calls a function. They keep their values from one test to the next.
 */
import { expect, test, vi } from 'vitest'
import type { StoredShop } from '@/store/records'
import {
  requireSingleShopId,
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
// The rest of the module stays real, so `isUserOfKind` judges the `type` that a test has set.
vi.mock('@/store/service', async (original) => ({
  ...(await original<object>()),
  getUser: () => ({ type, shopId: own }),
}))

const tenant = { id: '-1' }
/**
 * The id alone looks like the single shop "1". Only `ids`, which differs from it, marks the
 * dashboard.
 */
const agency = { id: '1', ids: '1,2' }

test.each<[string, StoredShop]>([
  ['no shop', {}],
  ["the tenant's dashboard", tenant],
  ["an agent's dashboard", agency],
])('refuses to save a new record if %s is selected', (_, chosen) => {
  shop = chosen
  expect(requireSingleShopId).toThrow('请先选择门店')
  expect(() => shopIdForSaving({ shopId: '1' })).toThrow('请先选择门店')
  // An existing record keeps its shop "3", so the selection isn't checked.
  expect(shopIdForSaving({ id: '7', shopId: '3' })).toBe('3')
  expect(isOtherShop('1')).toBe(true)
  if (chosen.id) expect(requireSingleShopIdIfAny).toThrow('请先选择门店')
  else expect(requireSingleShopIdIfAny()).toBe('')
})

// An own shop "-1" counts as none, so the last row falls back to the selected shop "1".
test.each([
  ['3', { id: '1' }, '3'],
  ['3', tenant, '3'],
  [undefined, { id: '1' }, '1'],
  ['-1', { id: '1' }, '1'],
])("returns the user's own shop, if any, or else the selected shop: %s, %o → %s", (mine, chosen, home) => {
  own = mine
  shop = chosen
  expect(ownOrCurrentShopId()).toBe(home)
})

test('treats the dashboard of an agent like a single shop if the agent has only one shop', () => {
  shop = { id: '1', ids: '1' }
  expect([requireSingleShopId(), shownShopId(), isOtherShop('1'), isOtherShop('2')]).toEqual([
    '1',
    '1',
    false,
    true,
  ])
})

test.each<[string, string, StoredShop, string, string | undefined]>([
  ['the ids of all shops on the dashboard of an agent', '5', agency, '1,2', undefined],
  ['-1 on the dashboard of a whole tenant', '1', tenant, '-1', '-1'],
  ['-1 for an administrator who has not selected a shop', '1', {}, '-1', undefined],
  ['no id for a user without a shop', '4', {}, '', undefined],
])('requests the data of the selected shops with %s', (_, user, chosen, ids, id) => {
  shop = chosen
  type = user
  expect(shownShopIds()).toBe(ids)
  // "1,2" can't be expressed as one id, while "-1" is passed on.
  if (chosen === agency) expect(shownShopId).toThrow('请先选择门店')
  else expect(shownShopId()).toBe(id)
})
