/*
 * Calls the request functions of `./shopInfo` against the test back end as a signed-in admin and
 * expects the code 0 from each. The admin's shop is loaded first, because its record supplies the
 * ids and request bodies for later calls.
 */
import { expect, test } from 'vitest'
import type { ReplyEnvelope } from '@/api/reply'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test("gets a successful response to all requests about a shop's settings", async () => {
  const { shopId } = await back.signIn('admin')
  const { getObj } = await import('@/api/shopInfo')
  const { data: shop } = await getObj(shopId!)
  const api = await import('./shopInfo')
  const page = { current: 1, size: 10 }

  // Typed by the exports of the module, so a new function there fails the type check until it has
  // a call here.
  const calls: Record<keyof typeof api, () => Promise<ReplyEnvelope>> = {
    editShop: () => api.editShop(shop),
    getAppListIg: () => api.getAppListIg({ ...page, name: '鲜果' }),
    postShopinfoSettlement: () => api.postShopinfoSettlement(shop),
    getShopQrcode: () => api.getShopQrcode(shop.id),
    categoryList: () => api.categoryList(),
    getfirm: () => api.getfirm(shop.enterpriseId!),
    getMasterBankPage: () => api.getMasterBankPage({ ...page, bankName: '' }),
    getBankInfoPage: () =>
      api.getBankInfoPage({ ...page, bankName: '吴中', hfBankCode: shop.settlementBankCode }),
    getDistributionconfig: () => api.getDistributionconfig(),
    getUserheadgroup: () => api.getUserheadgroup({ ...page, headGrouper: '1' }),
  }
  // Awaits the calls one by one. `name` is the assertion message, so a failure tells which request
  // it was.
  for (const [name, call] of Object.entries(calls)) expect(await call(), name).toMatchObject({ code: 0 })
})
