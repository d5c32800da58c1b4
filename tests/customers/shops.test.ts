import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

test('lets an administrator search for a shop and switch to it', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  await page.getByRole('button', { name: '城南鲜果' }).click()
  const shops = page.locator('.list .cust')
  await shops.filter({ hasText: '阿婆家常菜馆' }).waitFor()
  await page.getByPlaceholder('请输入店铺名称').fill('美发')
  await page.getByRole('button', { name: '搜索' }).click()
  await shops.filter({ hasText: '阿婆家常菜馆' }).waitFor({ state: 'detached' })

  // The previous shop's figures must not appear under the new shop's name, even if the new figures take long to load.
  await page.route('**/mall/shopinfo/index?*', () => {})
  await shops.click()
  await page.getByText('切换门店成功').waitFor()
  await page.getByRole('button', { name: '素颜坊美容美发沙龙（观前街店）' }).waitFor()
  await page.getByRole('heading', { name: '首页' }).waitFor()
  await expect(page.getByRole('button', { name: '成交额' })).toHaveText(/成交额前一日\s*$/)
  expect(await page.evaluate(() => JSON.parse(localStorage.shopId))).toMatchObject({
    name: '素颜坊美容美发沙龙（观前街店）',
    shopIndustry: '2',
  })

  // Simulates a tenant with so many shops that the current shop is only in the second response.
  const { id, name } = await page.evaluate(() => JSON.parse(localStorage.shopId))
  const others = Array.from({ length: 200 }, (_, at) => ({ id: `${at}`, name: '分店' }))
  await page.route('**/mall/shopinfo/appList?*', (route) =>
    route.fulfill({
      json: { code: 0, data: route.request().url().includes('current=1&') ? others : [{ id, name }] },
    }),
  )
  const answered = page.waitForResponse(/appList\?current=2/)
  await page.reload()
  await answered
  await page.getByRole('button', { name: '素颜坊美容美发沙龙（观前街店）' }).waitFor()
})

test("offers a retry if the user's shops can't be loaded", async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('admin') })
  let answer: object = { code: 1, msg: '服务繁忙', data: {} }
  await page.route('**/mall/shopinfo/appList?*', (route) => route.fulfill({ json: answer }))
  await page.goto(inject('app'))
  await page.getByText('服务繁忙').waitFor()
  answer = { code: 0, data: null }
  await page.getByRole('button', { name: '重新加载' }).click()
  await page.getByText('暂无门店').waitFor()
  await page.getByRole('button', { name: '选择门店' }).click()
  await page.getByRole('button', { name: '租户看板' }).click()
  await page.getByRole('button', { name: '租户', exact: true }).waitFor()
  await page.getByRole('heading', { name: '我的待办' }).waitFor()
  const answered = page.waitForResponse(/appList/)
  await page.reload()
  await answered
  await page.getByRole('button', { name: '租户', exact: true }).waitFor()
})

test('shows the total figures of several shops on their dashboard', async () => {
  const stored = await loginStorageOf('driver')
  const page = await openApp(inject('app'), { stored })
  const orders = async () => {
    const figure = topPage(page).getByRole('button', { name: '订单数' })
    await expect(figure).toHaveText(/订单数\s*\d/)
    return Number((await figure.innerText()).match(/\d+/)![0])
  }
  const ofOne = await orders()
  await page.getByRole('button', { name: '城南鲜果' }).click()
  await page.getByRole('button', { name: '代理商看板' }).click()
  await page.getByRole('button', { name: '代理商', exact: true }).waitFor()
  const { name, id, ids } = await page.evaluate(() => JSON.parse(localStorage.shopId))
  expect({ name, id }).toEqual({ name: '代理商', id: JSON.parse(stored.CLOUD_USER_KEY!).shopId })
  expect(ids).toMatch(new RegExp(`^${id},\\d{19}$`))
  await expect.poll(orders).toBeGreaterThan(ofOne)

  // This page only works for a single shop. It asks the user to select a shop, and then loads.
  const coupons = `${inject('app')}/#/adminPackage/pages/mall/coupon/couponinfo`
  await page.goto(coupons)
  await topPage(page).getByText('请先选择门店').waitFor()
  await topPage(page).getByRole('button', { name: '选择门店' }).click()
  await topPage(page).getByRole('button', { name: '城南鲜果' }).click()
  await topPage(page).getByText('新年随机立减券').waitFor()
})

test("opens one shop's orders from the dashboard of several shops, and returns to the dashboard", async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('driver') })
  const press = (name: string | RegExp) => topPage(page).getByRole('button', { name }).click()
  const counted = async (name: string) =>
    Number((await topPage(page).getByRole('button', { name }).innerText()).match(/\d+/g)!.at(-1))
  const orders = topPage(page).locator('.list:not([aria-busy]) > li')
  const isBack = () => topPage(page).getByRole('button', { name: '代理商', exact: true }).waitFor()
  await press('城南鲜果')
  await press('代理商看板')
  await isBack()

  await expect(topPage(page).locator('.skel')).toHaveCount(0)
  const all = await counted('待发货')
  await press('待发货')
  await topPage(page).getByRole('heading', { name: '待发货' }).waitFor()
  const ofOne = await counted('阿婆家常菜馆')
  expect((await counted('城南鲜果')) + ofOne).toBe(all)
  await press('阿婆家常菜馆')
  await expect(topPage(page).getByRole('tab', { selected: true })).toHaveText('待发货')
  await expect(orders.filter({ hasText: '阿婆家常菜馆' })).toHaveCount(ofOne)
  // The page still shows the orders of the selected shop after the app is reloaded.
  await page.reload()
  await expect(orders).toHaveCount(ofOne)
  await press('首页')
  await isBack()

  const { ids } = await page.evaluate(() => JSON.parse(localStorage.shopId))
  const empty = new RegExp(`countAll\\?shopId=${ids.split(',')[0]}`)
  await page.route(empty, (route) => route.fulfill({ json: { code: 0, data: [0, 0, 0, 0] } }))
  await page.reload()
  await expect(topPage(page).getByRole('button', { name: '待发货' })).toHaveText(
    new RegExp(`^\\s*${ofOne}\\D`),
  )
  await press('待发货')
  await expect(orders.filter({ hasText: '阿婆家常菜馆' })).toHaveCount(ofOne)
  await press('返回')
  await isBack()

  await press('订单数')
  const turnover = topPage(page).getByRole('button', { name: '本月营业额' })
  await expect(turnover).toHaveText(/\d/)
  const ofAll = await turnover.textContent()
  await turnover.click()
  await press('阿婆家常菜馆')
  await topPage(page).getByText('本页门店：阿婆家常菜馆').waitFor()
  await page.reload()
  await topPage(page).getByText('本页门店：阿婆家常菜馆').waitFor()
  await page.goBack()
  await expect(turnover).toHaveText(ofAll!)
})

test('keeps showing the shop opened from the dashboard if the list of all shops arrives later', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('driver') })
  const press = (name: string) => topPage(page).getByRole('button', { name }).click()
  await press('城南鲜果')
  await press('代理商看板')
  await topPage(page).getByRole('button', { name: '代理商', exact: true }).waitFor()

  let answer = () => {}
  const isVisiting = new Promise<void>((done) => (answer = done))
  // Simulates a large tenant: the first response doesn't contain the current shop.
  await page.route('**/mall/shopinfo/appList?*', async (route) => {
    await isVisiting
    await route.fulfill({ json: { code: 0, data: [{ id: '1', name: '分店' }] } })
  })
  await page.reload()
  await press('待发货')
  await press('城南鲜果')
  const orders = topPage(page).locator('.list:not([aria-busy]) > li').filter({ hasText: '城南鲜果' })
  await expect(orders.first()).toBeVisible()
  const answered = page.waitForResponse(/appList/)
  answer()
  await answered
  await topPage(page).getByRole('tab', { name: '待收货' }).click()
  await expect(orders.filter({ hasText: '待收货' }).first()).toBeVisible()
})

test("shows the shop's name at each order if the list contains several shops", async () => {
  const stored = { ...(await loginStorageOf('admin')), shopId: JSON.stringify({ id: '-1', name: '租户' }) }
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/order/list`, { stored })
  const owners = async () => new Set(await topPage(page).locator('.order-shop').allInnerTexts()).size
  await expect.poll(owners).toBeGreaterThan(1)
  await topPage(page).getByRole('button', { name: '详情查询' }).first().click()
  await topPage(page)
    .getByText(/^订单门店：./)
    .waitFor()
})

test('discards an unfinished sale when the user switches to another shop', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  const buyersName = page.getByRole('textbox', { name: '姓名' })
  async function sellCard() {
    await topPage(page).getByRole('button', { name: '收银台' }).click()
    await topPage(page).getByRole('tab', { name: '开卡' }).click()
    await topPage(page).getByRole('radio').filter({ hasText: '储值卡' }).first().click()
    await topPage(page).getByRole('button', { name: '提交开单' }).click()
  }
  const goHome = () => topPage(page).getByRole('button', { name: '返回' }).click()

  await sellCard()
  await buyersName.fill('沈小满')
  await page.getByRole('button', { name: '现金' }).click()
  await page.getByText('请选择会员', { exact: true }).waitFor()
  await page.getByRole('button', { name: '关闭' }).click()
  await goHome()

  await topPage(page).getByRole('button', { name: '城南鲜果' }).click()
  await topPage(page).getByRole('button', { name: '素颜坊' }).click()
  await page.getByRole('heading', { name: '首页' }).waitFor()
  const asked = new Set<string>()
  page.on('request', (request) => {
    asked.add(request.headers()['shop-id'] ?? '')
    asked.add(new URL(request.url()).searchParams.get('shopId') ?? '')
  })
  await sellCard()
  await expect(buyersName).toHaveValue('')
  await page.getByRole('button', { name: '关闭' }).click()
  await goHome()
  await topPage(page).getByRole('button', { name: '全部客户' }).click()
  await topPage(page).getByRole('button', { name: '详情' }).first().waitFor()
  expect([...asked].filter(Boolean)).toEqual([await page.evaluate(() => JSON.parse(localStorage.shopId).id)])
})
