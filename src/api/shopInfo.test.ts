import { beforeEach, expect, test, vi } from 'vitest'
import { startBackEnd } from '../../tests/backend'
import type { ReplyEnvelope } from './reply'

const back = startBackEnd()

const load = async () => ({
  ...(await import('./shopInfo')),
  ...(await import('@/areas/appointments/api/appointmentList')),
  ...(await import('@/areas/customers/api/shops')),
  ...(await import('@/areas/marketing/api/couponOrders')),
  ...(await import('@/areas/shell/api/notices')),
  ...(await import('@/areas/shell/api/shopFigures')),
  ...(await import('@/areas/shop/api/shopInfo')),
})
type Api = Awaited<ReturnType<typeof load>>

let api: Api
let shopId: string

beforeEach(async () => {
  shopId = (await back.signIn('admin')).shopId!
  api = await load()
})

test('gets a successful response to all requests about shops', async () => {
  const { data: shop } = await api.getObj(shopId)
  const scope = { shopId }
  const page = { current: 1, size: 10 }

  const calls: Record<Exclude<keyof Api, 'getAppointmentList'>, () => Promise<ReplyEnvelope>> = {
    getObj: () => api.getObj(shopId),
    getShopInfo: () => api.getShopInfo(shopId),
    shopInfoGet: () => api.shopInfoGet(shopId),
    editShop: () => api.editShop(shop),
    getPage: () => api.getPage({}),
    getShopinfoList: () => api.getShopinfoList(),
    getAppList: () => api.getAppList(page),
    getAppListIg: () => api.getAppListIg({ ...page, name: '鲜果' }),
    getShopuserGetShopInfos: () => api.getShopuserGetShopInfos(),
    shopEnable: () => api.shopEnable({ id: shopId, enable: 1, levelId: shop.levelId }),
    shopinfoPointsWarn: () => api.shopinfoPointsWarn({ id: shopId, pointsWarn: 500, isWarn: '1' }),
    postShopinfoSettlement: () => api.postShopinfoSettlement(shop),
    getShopQrcode: () => api.getShopQrcode(shopId),
    shopList: () => api.shopList(),
    categoryList: () => api.categoryList(),
    getfirm: () => api.getfirm(shop.enterpriseId!),
    getMasterBankPage: () => api.getMasterBankPage({ ...page, bankName: '' }),
    getBankInfoPage: () =>
      api.getBankInfoPage({ ...page, bankName: '吴中', hfBankCode: shop.settlementBankCode }),
    getDistributionconfig: () => api.getDistributionconfig(),
    getNoticePage: () => api.getNoticePage(page),
    getUserheadgroup: () => api.getUserheadgroup({ ...page, headGrouper: '1' }),
    getPointsShopRecordPage: () => api.getPointsShopRecordPage({ ...page, ...scope, waterType: '-1' }),
    getCouponOrder: () => api.getCouponOrder({ ...page, status: '', orderType: 3 }),
    getShopinfoIndex: () => api.getShopinfoIndex('1'),
    getShopUserTargetIndexTarget: () => api.getShopUserTargetIndexTarget(shopId),
  }
  for (const [name, call] of Object.entries(calls)) expect(await call(), name).toMatchObject({ code: 0 })
})

test('loads the regions with their official codes', async () => {
  const { get3LevelData } = await import('./regions')
  const province = expect.objectContaining({ name: '江苏省', code: '320000' })
  expect((await get3LevelData()).data).toContainEqual(province)
})

test('sends the request for the appointment list without a signature', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const { tenantId } = await back.signIn('owner')
  const ask = (tenant_id: string) =>
    api.getAppointmentList({ method: 'a.b', tenant_id, page: 1, limit: 10, order_id: undefined })
  expect(await ask(tenantId)).toMatchObject({ message: 'a.b 不存在' })
  expect(await ask('1')).toMatchObject({ message: '租户不存在或无权访问' })
})

test('sends an empty shop id to load all shops of the tenant', async () => {
  const query = '?current=1&size=10&descs=create_time&name=100%25%26'
  await api.getPage(query)
  expect(back.seen.at(-1)!.line).toBe(`GET /mall/shopinfo/page${query}`)

  await back.signIn('owner')
  await api.getShopinfoList()
  expect(back.seen.at(-1)!.headers.get('shop-id')).toBe(shopId)
  await api.getShopinfoList({ shopId: '', 'shop-id': '' })
  expect(back.seen.at(-1)!.headers.get('shop-id')).toBe('')
})

test('stores the selected shop without its password', async () => {
  const { currentShop, saveCurrentShop } = await import('@/store/records')
  const { data: shop } = await api.getObj(shopId)
  const answered = { ...shop, password: 'Tulip-77' }
  saveCurrentShop(answered)
  expect(currentShop()).toMatchObject({ name: shop.name, settlementAccount: shop.settlementAccount })
  expect([...back.storage.values()].join()).not.toContain('Tulip-77')
})
