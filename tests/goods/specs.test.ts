/*
 * Drives the goods spec, price and goods editor pages in a browser and checks both what the app
 * sends and what it then shows. The helper `open` starts the app on an admin route with the
 * owner's login data, and the tests work on the page it returns. Where the request matters, a test
 * starts waiting for it before the click that causes it. Where timing or a refusal matters, a
 * route handler holds back or replaces the response, so it has to be installed before the app
 * sends the request.
 */
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  pickInSheet,
  reloadWithSessionStorage,
  restartTab,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

/**
 * `inject` reads the app's address that the Vitest setup provides. The route follows `#/`, so the
 * app's own router resolves it in the browser.
 */
const open = async (route: string) =>
  openApp(`${inject('app')}/#/adminPackage/pages/${route}`, { stored: await loginStorageOf('owner') })

test('sets the stock of all SKUs at once and the price of a single SKU', async () => {
  const page = await open('mall/goodsspu/list')
  const row = page.locator('.list > li').filter({ hasText: '阳光玫瑰葡萄 礼盒装' })
  // The wait starts before the click, because a response that arrives earlier would be missed. The
  // pattern ends in digits, so it matches the request for a single record and not the one for a
  // list.
  const loading = page.waitForResponse(/\/mall\/goodsspu\/\d+$/)
  await row.getByRole('button', { name: '修改价格' }).click()
  const { data: loaded } = await (await loading).json()

  await page.getByPlaceholder('批量设置店铺库存').fill('30')
  // The bulk value 30 is typed but not applied yet. Saving now must lead to the hint instead of
  // dropping the 30 silently.
  await page.getByRole('button', { name: '保存信息' }).click()
  await page.getByText('批量设置的内容还没有生效').waitFor()
  await page.getByRole('button', { name: '设置', exact: true }).click()
  // The field is empty again, so that the next use doesn't overwrite values that the user has corrected in single rows.
  await expect(page.getByPlaceholder('批量设置店铺库存')).toHaveValue('')
  await page.getByLabel('规格-4串家庭装修改售价').fill('158.5')
  // Created only after the stopped first attempt, and before the click that really saves.
  const saving = page.waitForRequest((request) => request.method() === 'PUT')
  await page.getByRole('button', { name: '保存信息' }).click()

  // The app must send the whole record, with the new stock in all SKUs.
  const skus = loaded.skus.map((sku: object) => ({ ...sku, stock: '30' }))
  // The numbers are expected as strings, just as they were typed. The row that was edited by its
  // label must be the third SKU of the loaded record.
  skus[2].salesPrice = '158.5'
  expect((await saving).postDataJSON()).toEqual({ ...loaded, skus })
  // The list shows the sum over the SKUs: three with a stock of 30 each give 90. The price range
  // below now ends at 158.5, the one price that was changed.
  await row.getByText('库存：90').waitFor()
  await row.getByText('39 - 158.5').waitFor()
})

test('creates, renames and deletes a spec, and adds a value to it', async () => {
  const page = await open('skuManagement/index')
  const rows = page.locator('.page > div > div > .list > li')
  await page.getByRole('button', { name: '新增规格', exact: true }).click()
  await page.getByPlaceholder('请输入规格值', { exact: true }).fill('甜')
  await page.getByRole('button', { name: '保存' }).click()

  // A locator is evaluated anew at each use. The filter matches part of a text, so it still finds
  // the row after the rename from 甜 to 甜度.
  const spec = rows.filter({ hasText: '甜' })
  await spec.getByRole('button', { name: '编辑' }).click()
  await page.getByPlaceholder('请输入规格值', { exact: true }).fill('甜度')
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('heading', { name: '甜度' }).waitFor()

  await spec.getByRole('button', { name: '新增规格值' }).click()
  await page.getByText('暂无数据').waitFor()
  await page.getByPlaceholder('请输入规格值名称').fill('半糖')
  // Without `exact`, the name would also match the buttons 新增规格 and 新增规格值.
  await page.getByRole('button', { name: '新增', exact: true }).click()
  await page.getByText('半糖').waitFor()
  await page.getByRole('button', { name: '关闭' }).click()

  await spec.getByRole('button', { name: '删除' }).click()
  await userActions(page).answer('此操作不可逆，请确认！')
  await spec.waitFor({ state: 'detached' })
  // Other specs must remain. This also shows that the row didn't just vanish because the list was
  // empty.
  await expect(rows).not.toHaveCount(0)
})

test("renames a spec of the platform, which doesn't belong to any shop, and adds a value to it", async () => {
  const page = await open('skuManagement/index')
  const edit = page.getByRole('button', { name: '编辑' }).first()
  // Wait for the first list, because the mocked response below is only meant for the list after the reload.
  await edit.waitFor()
  await page.route('**/mall/goodsspec/page?*', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    // Changes the real response instead of inventing one. As the records all get shop 0, it
    // doesn't matter which of them comes first.
    for (const spec of json.data.records) spec.shopId = '0'
    await route.fulfill({ response, json })
  })
  let asked = 0
  // Answers the lookup of shop 0 without data and counts it. The check below allows exactly one
  // such request across the reload, the rename and the save.
  await page.route('**/mall/shopinfo/0', (route) => {
    asked++
    return route.fulfill({ json: { code: 0, data: null } })
  })
  await page.reload()
  await edit.click()
  await page.getByRole('textbox', { name: '规格名称' }).fill('产地与年份')
  const saving = page.waitForRequest((request) => request.method() === 'PUT')
  await page.getByRole('button', { name: '保存' }).click()
  // An id of 19 digits means that the app replaced the shop 0 from the list with the id of a real
  // shop.
  expect((await saving).postDataJSON().shopId).toMatch(/^\d{19}$/)
  await page.getByRole('heading', { name: '产地与年份' }).waitFor()
  expect(asked).toBe(1)

  await page.getByRole('button', { name: '新增规格值' }).first().click()
  await page.getByPlaceholder('请输入规格值名称').fill('云南2026')
  const adding = page.waitForRequest((request) => request.method() === 'POST')
  await page.getByRole('button', { name: '新增', exact: true }).click()
  expect((await adding).postDataJSON().shopId).toMatch(/^\d{19}$/)
  await page.getByText('云南2026').waitFor()
})

test('keeps the spec form open while saving, and keeps the input if saving fails', async () => {
  const page = await open('skuManagement/index')
  const name = page.getByRole('textbox', { name: '规格名称' })
  const save = page.getByRole('button', { name: '保存' })
  // The empty function only satisfies the type checker. The promise runs its callback at once, so
  // `refuse` is the real resolver before anything calls it.
  let refuse = () => {}
  const refused = new Promise<void>((done) => (refuse = done))
  const sent: string[] = []
  // Notes the name before it waits, so a second request would be recorded even while the first is
  // still unanswered.
  await page.route('**/mall/goodsspec', async (route) => {
    sent.push(route.request().postDataJSON().name)
    await refused
    await route.fulfill({ json: { code: 1, msg: '规格已存在', data: {} } })
  })
  await page.getByRole('button', { name: '新增规格', exact: true }).click()
  await name.fill('产地')
  await save.dblclick()
  await page.getByText('加载中').waitFor()
  await page.keyboard.press('Escape')
  // `force` skips Playwright's check that the button can receive the click. If the loading layer
  // covers it, a normal click would wait for a response that only comes after `refuse()`.
  await page.getByRole('button', { name: '关闭' }).click({ force: true })
  refuse()
  await page.getByText('规格已存在').waitFor()
  await expect(name).toHaveValue('产地')
  // One entry for a double click: the second click must not send the form again.
  expect(sent).toEqual(['产地'])
})

test('sets a price for each combination of specs', async () => {
  const page = await open('mall/addGoods/index')
  await page.getByRole('switch', { name: '多规格' }).click()
  const specs = page.getByText('选择/查看 规格', { exact: true })
  await specs.click()
  // Two, three and one values give 2 × 3 × 1 = 6 combinations, which is the number of price fields
  // expected below.
  const chosen = [
    ['包装', '简装', '礼盒装'],
    ['产地', '山东', '江西', '云南'],
    ['规格', '5kg/箱'],
  ] as const
  for (const [spec, ...values] of chosen) {
    await page.getByRole('button', { name: '请选择规格' }).click()
    await pickInSheet(page, spec)
    for (const value of values) await page.getByRole('button', { name: value, exact: true }).click()
    await page.getByRole('button', { name: '添加规格' }).click()
  }
  await page.getByRole('button', { name: '保存' }).click()

  const prices = page.getByText('设置/查看 规格价', { exact: true })
  const priceOf = (name: string) => page.getByLabel(`${name} 5kg/箱销售价`)
  await prices.click()
  await page.getByLabel('批量设置销售价').fill('39.9')
  await page.getByRole('button', { name: '设置', exact: true }).click()
  // Comes after the bulk price, which would otherwise overwrite the 58 with 39.9.
  await priceOf('礼盒装 江西').fill('58')
  await page.getByRole('button', { name: '保存' }).click()

  await prices.click()
  for (const name of ['简装 山东', '简装 江西', '简装 云南', '礼盒装 山东', '礼盒装 江西', '礼盒装 云南'])
    await expect(priceOf(name)).toHaveValue(name === '礼盒装 江西' ? '58' : '39.9')
  // The label matches as part of a longer one, so this counts the price fields of all
  // combinations.
  await expect(page.getByLabel('5kg/箱销售价')).toHaveCount(6)

  // Unsaved prices also return if the browser ends the tab in the background.
  await priceOf('简装 云南').fill('35')
  // At this point 35 has only been typed, while 58 was confirmed with 保存. Both must be there
  // afterwards.
  await restartTab(page)
  await prices.click()
  await expect(priceOf('简装 云南')).toHaveValue('35')
  await expect(priceOf('礼盒装 江西')).toHaveValue('58')
})

test.each(['selectSpec', 'selectSpecValue'])(
  'after a reload, asks the user to open the page %s again from the goods editor',
  async (name) => {
    // Opening the address directly starts the page without the goods editor before it, as a reload
    // does.
    const page = await open(`mall/addGoods/${name}`)
    await page.getByRole('button', { name: '保存' }).click()
    await page.getByText('页面已刷新，请返回商品页重新打开').waitFor()
  },
)

test('allows changing prices as soon as the permissions of the user have loaded', async () => {
  const page = await open(`mall/goodsspu/modifyPrice?id=${sampleIdGenerator('goodsspu')()}`)
  // Waits until the app has loaded and stored the user's permissions.
  await page.getByLabel('修改售价').first().waitFor()
  let allow = () => {}
  const allowed = new Promise<void>((done) => (allow = done))
  // Holds back the user's data until `allow()` is called, so the page can be checked in the state
  // before the permissions arrive.
  await page.route('**/upms/user/info', async (route) => {
    await allowed
    await route.continue()
  })
  await reloadWithSessionStorage(page, { CLOUD_PERMISSIONS_KEY: '' })
  // Waits for the prices first. On a page that is still blank, the count of 0 below would prove
  // nothing.
  await page.getByText('原销售价').waitFor()
  await expect(page.getByLabel('修改售价')).toHaveCount(0)
  allow()
  await page.getByLabel('规格-5kg/箱修改售价').fill('')
  await page.getByRole('button', { name: '保存信息' }).click()
  await page.getByRole('alert').filter({ hasText: '销售价不能小于0' }).waitFor()
})
