/*
 * Tests how pages for marketing and printers depend on the selected shop. openAsAdministrator
 * stores the shop before the app starts, so the tests needn't select it on the page. One test uses
 * a single shop and counts its coupons. The other uses the dashboard of all shops, where forms
 * have to ask for a shop before anything is entered or sent.
 */
import { inject, test } from 'vitest'
import type { Route } from '@/pages'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/** Opens a page as an administrator. `shop` is either a single shop or the dashboard of all shops. */
async function openAsAdministrator(shop: object, route: Route) {
  // `shopId` comes after the spread, so it replaces the shop that belongs to the login.
  const stored = { ...(await loginStorageOf('admin')), shopId: JSON.stringify(shop) }
  return userActions(await openApp(`${inject('app')}/#/${route}`, { stored }))
}

test('counts the coupons of the current shop', async () => {
  const { shopId } = await loginStorageOf('salon')
  const { shown, rows } = await openAsAdministrator(
    JSON.parse(shopId!),
    'adminPackage/pages/mall/coupon/couponinfo',
  )
  await expect(rows).toHaveCount(6)
  await expect(shown.getByRole('tab')).toHaveText(['生效中(6)', '已失效(0)'])
})

test("doesn't let users create marketing activities or printers on the dashboard of all shops", async () => {
  const board = { id: '-1', name: '租户看板' }
  const { page, shown, press, answer } = await openAsAdministrator(board, 'pages/home/index')
  const forms: Record<string, Route> = {
    创建优惠券: 'adminPackage/pages/mall/coupon/couponAdd',
    单品营销: 'adminPackage/pages/mall/fullDecrement/singleItemMarketing/singleItemMarketing',
    添加拼团: 'adminPackage/pages/mall/addPing/index',
    添加会场: 'adminPackage/pages/mall/addSeckill/list',
    添加打印机: 'adminPackage/pages/addPrinter/index',
  }
  for (const [title, route] of Object.entries(forms)) {
    await page.goto(`${inject('app')}/#/${route}`)
    // All these forms show the same request to select a shop. Waiting for the title first makes
    // sure that the text isn't left over from the previous form.
    await shown.getByRole('heading', { name: title }).waitFor()
    await shown.getByText('请先选择门店').waitFor()
    await expect(shown.getByRole('textbox')).toHaveCount(0)
  }
  await page.goto(`${inject('app')}/#/adminPackage/pages/dailyGodScroll/apply?id=1014869000000000001`)
  const sent: string[] = []
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()))
  await press('立即报名')
  await answer('请先选择门店', '选择门店')
  expect(sent).toEqual([])
  await press('城南鲜果生活超市（吴中路旗舰店）')
  await press('立即报名')
  // The request may follow the click with a delay, so the test polls. Exactly one request means
  // that the refused attempt wasn't sent later.
  await expect.poll(() => sent).toHaveLength(1)
})
