/*
 * Checks how coupons are created, changed, made void and shared, in the browser and with the phone
 * bridge of the installed app. openCouponPage opens a route with the owner's login and adds
 * coupon-specific actions to the usual ones. saveAndReadRequest returns the JSON that saving
 * sends, which the first test compares with minimalCoupon plus the differences of each type. Some
 * tests replace answers of the back end to simulate failures or changes by others, and such a
 * route has to be set up before the action that sends the request.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { getRealTime } from '@/common/dates'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const place = 'adminPackage/pages/mall/coupon'

async function openCouponPage(route: string, start: StartOptions = {}) {
  const stored = await loginStorageOf('owner')
  // The start options are spread last, so a caller can replace the stored login as well.
  const page = await openApp(`${inject('app')}/#/${place}/${route}`, { stored, ...start })
  const actions = userActions(page)
  const { shown, rows } = actions
  return {
    ...actions,
    couponNamed: (name: string) => rows.filter({ hasText: name }),
    // Replaces the fill of userActions, which takes several names and texts at once, with one for
    // a single field.
    fill: (name: string, text: string) => shown.getByRole('textbox', { name, exact: true }).fill(text),
    choose: (name: string) => shown.getByRole('radio', { name, exact: true }).click(),
    tick: (name: string) => shown.getByRole('checkbox', { name, exact: true }).click(),
    /** Selects values in the date picker that a row opens. */
    async turnAt(row: string, ...values: string[]) {
      await shown.getByRole('button', { name: row }).click()
      await actions.turnWheels(...values)
    },
    goods: page.getByRole('dialog', { name: '选择商品信息' }),
  }
}

/** Saves the coupon and returns the data of the request. */
async function saveAndReadRequest(page: Page, way: 'add' | 'edit') {
  // The way is the last part of the address, so a new coupon that is sent as an edit isn't
  // accepted. Waiting begins before the click so that the request can't be missed.
  const saving = page.waitForRequest(`**/mall/coupon/new/${way}`)
  await userActions(page).press('保存')
  return (await saving).postDataJSON()
}

const id = expect.stringMatching(/^\d{19}$/)

/** The request for a coupon if only the name, number, validity, channel and place of use are filled in. */
const minimalCoupon = {
  allStock: '100',
  type: 1,
  reduceAmountFlag: 1,
  reduceAmount: '',
  reduceAmountDown: 0,
  reduceAmountUp: 0,
  discount: 0,
  coinCertificateSpuId: '',
  coinCertificateSpuName: '',
  onLineFlag: 0,
  offlineFlag: 0,
  freightReduceAmount: '',
  premiseAmount: '',
  suitType: 1,
  spuIds: [],
  expireType: 1,
  validDays: '15',
  validBeginTime: '',
  validEndTime: '',
  publishChannelReceive: 1,
  publishChannelActivity: 0,
  publishChannelAdmin: 0,
  publishChannelDown: 0,
  shareConfig: 1,
  receiveLimitFlag: 0,
  receiveLimitCount: 0,
  onLineUse: 1,
  offlineUse: 0,
  enabled: 1,
  tcostApportion: 0,
  scostApportion: 100,
}

test('creates a coupon of each type', async () => {
  const { page, shown, press, fill, choose, tick, pick, turnAt, goods, couponNamed } =
    await openCouponPage('couponinfo')
  await expect(shown.getByRole('tab', { name: '生效中(5)' })).toBeVisible()
  // Enters exactly the values that minimalCoupon expects, such as 100 coupons and 15 days. Without
  // a type, the coupon keeps type 1.
  async function begin(name: string, type?: string) {
    await press('创建优惠券')
    await fill('券名称', name)
    await fill('发放数量', '100')
    await fill('时间设置', '15')
    await tick('商城发放')
    await tick('线上商城可用')
    // The type is chosen after the other fields are filled in, so those entries must survive the
    // change of type.
    if (type) {
      await shown.getByRole('button', { name: '券种类' }).click()
      await pick(type)
    }
  }
  // A click toggles the checkbox, so a second call with the same index removes the product again.
  const tickGoods = (at: number) => goods.locator('.list').getByRole('checkbox').nth(at).click()

  await begin('春节红包')
  await choose('随机金额')
  await fill('最低减免金额', '1.5')
  await fill('最高减免金额', '88')
  await fill('使用门槛', '99')
  await choose('部分商品')
  await press('请选择适用商品范围')
  for (const name of ['苹果', '脐橙']) {
    await goods.getByRole('textbox').fill(name)
    await goods.getByRole('button', { name: '搜索' }).click()
    await goods.getByRole('checkbox', { name }).first().click()
  }
  // The second search replaces the results of the first. The count of 2 shows that the product
  // ticked earlier is still selected.
  await goods.getByText('已选2').waitFor()
  await goods.getByRole('button', { name: '确认商品范围' }).click()
  await goods.waitFor({ state: 'hidden' })
  await choose('禁止分享')
  await choose('限制')
  await fill('限制数量', '2')
  // The limits of the random amount are sent as the numbers 1.5 and 88, while the minimum order
  // stays the string '99'. toEqual needs these types to match.
  expect(await saveAndReadRequest(page, 'add')).toEqual({
    ...minimalCoupon,
    name: '春节红包',
    reduceAmountFlag: 2,
    reduceAmountDown: 1.5,
    reduceAmountUp: 88,
    premiseAmount: '99',
    suitType: 2,
    spuIds: [id, id],
    shareConfig: 3,
    receiveLimitFlag: 1,
    receiveLimitCount: 2,
  })
  await expect(couponNamed('春节红包')).toContainText(/￥1.5~88\s*店铺指定商品可用\s*满99元可用/)

  await begin('周三八五折', '折扣券')
  await fill('折扣力度', '8.5')
  await choose('固定时间')
  const today = getRealTime(Date.now(), false).slice(0, 10)
  // The end is in the next year, so it is later than today on any date. If today is 2030-06-20, it
  // is 2031-01-15, which split turns into one value for each wheel.
  const end = `${Number(today.slice(0, 4)) + 1}-01-15`
  // Without values, the picker is confirmed as it opens, and the request below expects today as
  // the start.
  await turnAt('起点时间')
  await turnAt('截止时间', ...end.split('-'))
  // validDays is still expected as '15' from begin, even though the coupon now has fixed dates.
  expect(await saveAndReadRequest(page, 'add')).toEqual({
    ...minimalCoupon,
    name: '周三八五折',
    type: 2,
    discount: 8.5,
    expireType: 2,
    validBeginTime: `${today} 00:00:00`,
    validEndTime: `${end} 00:00:00`,
  })
  await expect(couponNamed('周三八五折')).toContainText('8.5折')
  await expect(couponNamed('周三八五折')).toContainText(`时间范围:${today} - ${end}`)

  await begin('周末免邮', '运费券')
  await fill('减免运费', '8')
  expect(await saveAndReadRequest(page, 'add')).toEqual({
    ...minimalCoupon,
    name: '周末免邮',
    type: 4,
    freightReduceAmount: '8',
  })
  await expect(couponNamed('周末免邮')).toContainText('￥8')

  // Customers exchange a voucher for a single product, so the user can only select one.
  await begin('赠饮', '兑换券')
  await tick('线下到店')
  await shown.getByRole('button', { name: '兑换商品' }).click()
  const confirm = goods.getByRole('button', { name: '确认商品范围' })
  // The confirmation is tried with no product, then with two, and finally with one. The first two
  // attempts must leave the dialog open.
  await confirm.click()
  await page.getByText('至少选择一个商品').waitFor()
  await tickGoods(0)
  await tickGoods(1)
  await confirm.click()
  await page.getByText('只能选择一个商品').waitFor()
  // Clicks the first product again to untick it, so just the second one remains.
  await tickGoods(0)
  await confirm.click()
  await goods.waitFor({ state: 'hidden' })
  const gift = await saveAndReadRequest(page, 'add')
  // The ID matcher alone can't show that two IDs are equal. Using the ID from the request itself
  // proves that spuIds holds the same product as the voucher.
  expect(gift).toEqual({
    ...minimalCoupon,
    name: '赠饮',
    type: 3,
    offlineFlag: 1,
    coinCertificateSpuId: id,
    coinCertificateSpuName: expect.stringMatching(/./),
    spuIds: [gift.coinCertificateSpuId],
  })
  await expect(couponNamed('赠饮')).toContainText(gift.coinCertificateSpuName)
  // The five coupons from the start and the four created here make nine.
  await expect(shown.getByRole('tab', { name: '生效中(9)' })).toBeVisible()
})

test('creates a coupon, changes another one without losing data, and makes that one void', async () => {
  const { page, shown, press, fill, tick, tab, goods, couponNamed } = await openCouponPage('couponinfo')
  await press('创建优惠券')
  await fill('券名称', '开业券')
  await fill('减免金额', '20')
  await fill('时间设置', '7')
  await press('保存')
  // The array requires exactly these three messages in this order, so the fields already filled in
  // must not be reported.
  await expect(shown.getByRole('alert')).toHaveText(['请输入发放数量', '请选择发放渠道', '请选择使用限制'])
  await fill('发放数量', '50')
  await tick('员工线下发放')
  await tick('线下到店核销')
  await press('保存')
  await expect(couponNamed('开业券')).toContainText('剩余50张')

  // This coupon has 12 goods, but the back end returns only 10 unless the request asks for more. All of them must be kept.
  const coupon = couponNamed('新年随机立减券')
  const loading = page.waitForResponse('**/mall/coupon/new/page?id=*')
  await coupon.getByRole('button', { name: '编辑' }).click()
  const [stored] = (await (await loading).json()).data.records
  // The test depends on a coupon with more than 10 goods. If the data changes, it fails here and
  // not with a confusing comparison later.
  expect(stored.spuIds).toHaveLength(12)
  // Simulates that customers claim the coupon while the user is editing the coupon.
  await page.route('**/mall/coupon/new/page?id=*', async (route) => {
    // Fetches the real answer and changes nothing but the claimed count. The form has already
    // loaded, so the higher count reaches the request only if the app loads the coupon again.
    const answer = await route.fetch()
    const json = await answer.json()
    json.data.records[0].receivedCount = stored.receivedCount + 3
    await route.fulfill({ json })
  })
  await fill('发放数量', '80')
  // Removing one of the 12 goods leaves 11, the count that the dialog must show below. Adding one
  // makes 12 again.
  await shown.getByRole('button', { name: /^删除/ }).first().click()
  // Adds another product to the goods of the coupon.
  await press('请选择适用商品范围')
  await goods.getByText('已选11').waitFor()
  await goods.locator('.list').getByRole('checkbox', { checked: false }).first().click()
  await goods.getByRole('button', { name: '确认商品范围' }).click()
  const changed = await saveAndReadRequest(page, 'edit')
  // The number of goods alone wouldn't reveal that one was exchanged for another. This checks that
  // the 11 remaining ones are still there.
  expect(changed.spuIds).toEqual(expect.arrayContaining(stored.spuIds.slice(1)))
  // The request must repeat the stored fields that the form doesn't show, or saving would lose
  // them. The fields listed after stored are expected with these values whatever was stored.
  expect(changed).toEqual({
    ...stored,
    allStock: '80',
    receivedCount: stored.receivedCount + 3,
    spuIds: Array(12).fill(id),
    discount: 0,
    receiveLimitCount: 0,
    onLineFlag: 0,
    offlineFlag: 0,
    coinCertificateSpuName: '',
    tcostApportion: 0,
    scostApportion: 100,
  })
  await expect(coupon).toContainText('剩余80张')

  const confirmVoid = async () => {
    await coupon.getByRole('button', { name: '作废' }).click()
    const question = page.getByRole('alertdialog').filter({ hasText: '确定要作废此优惠券么' })
    await question.getByRole('button').last().click()
  }
  // This route has no limit on its uses, so it must be removed below before the second attempt can
  // reach the back end.
  await page.route('**/enableOrDisable', (route) => route.fulfill({ json: { code: 1, msg: '活动使用中' } }))
  await confirmVoid()
  await page.getByText('活动使用中').waitFor()
  await page.unroute('**/enableOrDisable')
  await confirmVoid()
  // The coupon must leave the current tab and appear under '已失效', where it no longer offers any
  // button.
  await coupon.waitFor({ state: 'detached' })
  await tab('已失效(2)')
  await coupon.waitFor()
  await expect(coupon.getByRole('button')).toHaveCount(0)
})

test('shows no save button for a coupon until all pages of its goods have loaded', async () => {
  const { page, shown, press, couponNamed } = await openCouponPage('couponinfo')
  // The first page holds 100 of 150 goods, so the app has to ask for a second page, which is then
  // refused.
  const records = Array.from({ length: 100 }, (_, at) => ({ id: String(at), name: `商品${at}` }))
  await page.route('**/coupon/new/spu/page?*', (route) => {
    // The word boundary after the 1 keeps pages such as current=10 from counting as the first
    // page.
    const isFirst = /\bcurrent=1\b/.test(route.request().url())
    const refusal = { code: 1, msg: '商品服务繁忙', data: null }
    return route.fulfill({ json: isFirst ? { code: 0, data: { records, total: 150 } } : refusal })
  })
  await couponNamed('满减券').getByRole('button', { name: '编辑' }).click()
  await shown.getByText('商品服务繁忙').waitFor()
  // Saving now would send 100 goods and drop the other 50, so the button must be absent.
  await expect(shown.getByRole('button', { name: '保存' })).toHaveCount(0)
  await page.unroute('**/coupon/new/spu/page?*')
  await press('重新加载')
  await expect(shown.getByRole('textbox', { name: '券名称' })).toHaveValue('满减券')
})

test('lets the staff share the QR code of a coupon', async () => {
  const { page, couponNamed } = await openCouponPage('couponinfo')
  await expect(couponNamed('集章兑换券').getByRole('button', { name: '推广' })).toHaveCount(0)
  await page.evaluate(() => {
    // Runs inside the browser and writes the type of the shared file into the page title, where
    // the test can read it.
    const share = async ({ files }: ShareData) => void (document.title = `${files?.[0]?.type}`)
    Object.assign(navigator, { canShare: () => true, share })
  })
  const asking = page.waitForRequest('**/wxqrcode/unlimited')
  await couponNamed('免运费券').getByRole('button', { name: '推广' }).click()
  expect((await asking).postDataJSON()).toEqual({
    appId: expect.stringMatching(/^wx/),
    scene: id,
    page: 'shopPackage/pages/coupon/coupon-list/index',
  })
  const sheet = page.getByRole('dialog', { name: '推广优惠券' })
  await expect(sheet.getByRole('img', { name: '推广码' })).toHaveAttribute('src', /^data:image\/jpg;base64,./)
  await sheet.getByRole('button', { name: '分享' }).click()
  // The picture's address says image/jpg, but the shared file must have the registered type
  // image/jpeg.
  await expect(page).toHaveTitle('image/jpeg')

  // Without canShare, the app can't share files through the browser and must save the picture
  // instead.
  await page.evaluate(() => Object.assign(navigator, { canShare: undefined }))
  await sheet.getByRole('button', { name: '分享' }).click()
  await page.getByText('图片已保存').waitFor()
})

test("opens the phone's share dialog for the QR code of a coupon in the installed app", async () => {
  // Init scripts run when a page is loaded, before its own scripts. The app is therefore opened
  // after both have been added.
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
  await page.addInitScript(() => {
    const { answers } = window as unknown as PhoneWindow
    // The returned address contains the path and the first four characters of the written data, so
    // one title can show both.
    answers['Filesystem.writeFile'] = ({ path, data }) => ({
      uri: `file:///${path}#${String(data).slice(0, 4)}`,
    })
    // Records the files first and then fails the way a user's cancellation would.
    answers['Share.share'] = ({ files }) => {
      document.title = String(files)
      throw new Error('Share canceled')
    }
  })
  await page.goto(`${inject('app')}/#/${place}/couponinfo`)
  await topPage(page).getByRole('button', { name: '推广' }).first().click()
  await page.getByRole('button', { name: '分享' }).click()
  // The files are a list with one entry, which String turns into the plain address: the path
  // 'coupon.jpg', the separator '#' and the start of the data.
  await expect(page).toHaveTitle('file:///coupon.jpg#/9j/')
})
