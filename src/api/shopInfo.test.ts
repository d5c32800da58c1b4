/*
 * Runs the shop requests against a test back end and checks replies, sent headers and stored data.
 * Before each test an administrator signs in, whose shop id the tests share, and only then is the
 * API module loaded.
 */
import { beforeEach, expect, test } from 'vitest'
import { startBackEnd } from '../../tests/backend'
import type { ReplyEnvelope } from './reply'

const back = startBackEnd()

type Api = typeof import('./shopInfo')

let api: Api
let shopId: string

beforeEach(async () => {
  shopId = (await back.signIn('admin')).shopId!
  api = await import('./shopInfo')
})

test('gets a successful response to all requests for shops', async () => {
  // The `Record` over `keyof Api` makes the type check demand an entry here for every function
  // that the module exports.
  const calls: Record<keyof Api, () => Promise<ReplyEnvelope>> = {
    getObj: () => api.getObj(shopId),
    getShopInfo: () => api.getShopInfo(shopId),
    shopInfoGet: () => api.shopInfoGet(shopId),
    getShopinfoList: () => api.getShopinfoList(),
    getAppList: () => api.getAppList({ current: 1, size: 10 }),
    getShopuserGetShopInfos: () => api.getShopuserGetShopInfos(),
    shopList: () => api.shopList(),
  }
  for (const [name, call] of Object.entries(calls)) expect(await call(), name).toMatchObject({ code: 0 })
})

test('loads the regions with their official codes', async () => {
  const { get3LevelData } = await import('./regions')
  const province = expect.objectContaining({ name: '江苏省', code: '320000' })
  expect((await get3LevelData()).data).toContainEqual(province)
})

test('sends an empty shop id to load all shops of the tenant', async () => {
  await back.signIn('owner')
  await api.getShopinfoList()
  // Without a header argument the request carries the selected shop, so the empty value below
  // proves that the argument overrides it.
  expect(back.seen.at(-1)!.headers.get('shop-id')).toBe(shopId)
  await api.getShopinfoList({ shopId: '', 'shop-id': '' })
  expect(back.seen.at(-1)!.headers.get('shop-id')).toBe('')
})

test('stores the selected shop without its password', async () => {
  const { currentShop, saveCurrentShop } = await import('@/store/records')
  const { data: shop } = await api.getObj(shopId)
  // The password is added by hand, so the test does not depend on the back end sending one.
  const answered = { ...shop, password: 'Tulip-77' }
  saveCurrentShop(answered)
  expect(currentShop()).toMatchObject({ name: shop.name, settlementAccount: shop.settlementAccount })
  expect([...back.storage.values()].join()).not.toContain('Tulip-77')
})
