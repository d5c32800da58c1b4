/*
 * Checks the workbench, the start page of a signed-in user, and the work that the app repeats in
 * the background. A test opens its own page with a stored login. If it has to change responses,
 * the clock or browser functions before the app starts, it opens `about:blank` first, prepares
 * these and only then goes to the app. Background work is tested with a simulated clock that skips
 * seconds or minutes, so the clock must be installed before the app creates its timers.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, userActions } from '../browser'

setUpTestBrowser()

/**
 * Matches the request for unread messages. The tests use it to count the polls, to replace their
 * responses and to wait for them.
 */
const box = /\/message\/message\/messageBox/

test('shows the shop with its figures and open tasks on the workbench', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  await page.getByRole('button', { name: '城南鲜果生活超市' }).waitFor()
  for (const text of ['租户管理员', '成交额', '前一日', '春节期间结算与发货安排', '常用工具'])
    await page.getByText(text).first().waitFor()
  // The number stands before the label, so "3待发货" and "0 待发货" both match, but a button without a
  // number fails.
  await expect(page.getByRole('button', { name: '待发货' })).toHaveText(/^\d+\s*待发货/)

  await page.getByRole('button', { name: '待评价' }).click()
  await page.waitForFunction(() => location.hash.endsWith('order/list?status=3&appraisesStatus=0'))
  // Simulates that the user has chosen other tools in the meantime.
  const records = [{ id: '1', name: '我的商品', component: '/adminPackage/pages/mall/goodsspu/list' }]
  // The workbench has loaded its tools before this point. The new tool can therefore only appear
  // if the workbench asks for them again after going back.
  await page.route('**/upms/shop/r/common?*', (route) =>
    route.fulfill({ json: { code: 0, data: { records } } }),
  )
  await page.goBack()
  await page.getByRole('button', { name: '我的商品' }).click()
  await page.waitForFunction(() => location.hash.includes('mall/goodsspu/list'))
})

test('shows a complete workbench even if the back end returns no data', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  // The lookahead lets requests such as `/mall/shopinfo/15` through to the back end, so the shop
  // itself still loads. A request such as `/mall/order` gets null.
  await page.route(/\/(mall|message|upms\/shop|upms\/dict)\/(?!shopinfo\/\d)/, (route) =>
    route.fulfill({ json: { code: 0, data: null } }),
  )
  await page.goto(inject('app'))
  // Null in a successful response counts as zero. The next test expects a dash because there the
  // request itself fails.
  await page.getByRole('button', { name: '待发货' }).getByText('0').waitFor()
  await page.getByText('常用工具').waitFor()
  // This must come after the waits above, because a page that has rendered nothing yet has no such
  // elements either.
  await expect(page.locator('.skel')).toHaveCount(0)
})

test('shows a dash instead of zero for workbench figures that failed to load', async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    expected: /Failed to load/,
  })
  const services = /\/(mall|message|upms\/shop)\//
  // The route is set before the app opens, so that already the first attempt to load the figures
  // fails.
  await page.route(services, (route) => route.abort())
  await page.goto(inject('app'))
  const sales = page.getByRole('button', { name: '成交额' })
  const toShip = page.getByRole('button', { name: '待发货' })
  // Both the current figure and that of the previous day must be a dash.
  await expect(sales).toHaveText(/成交额–前一日 –/)
  await expect(toShip).toHaveText(/^–/)
  await page.getByRole('button', { name: '重新加载' }).waitFor()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)

  // Nobody taps the reload button after this, so the workbench must try again on its own.
  await page.unroute(services)
  await expect(sales).toHaveText(/成交额\d/)
  // A zero isn't accepted here, so the sample data must contain at least one order to be shipped.
  await expect(toShip).toHaveText(/^[1-9]/)
  await page.getByRole('button', { name: '实物订单' }).waitFor()
})

test('updates the number of unread messages while any page is open, also after a reload', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  await page.clock.install()
  let polls = 0
  // The listener belongs to the page and not to the loaded document, so it keeps counting after
  // the reload.
  page.on('request', (request) => box.test(request.url()) && polls++)
  await page.goto(inject('app'))
  const messages = page.getByRole('button', { name: '消息' })
  await messages.getByText(/\d/).waitFor()

  await page.route(box, (route) =>
    route.fulfill({ json: { code: 0, data: { unreadCount: 0, categories: [] } } }),
  )
  // Reloading on the order list starts the app on a page other than the workbench. The polls must
  // run there too.
  await page.getByRole('button', { name: '待付款' }).click()
  await page.reload()
  await page.getByRole('tab', { name: '待付款' }).waitFor()
  // Only polls after the reload count. If there were 2 before, the counter must reach 5 within the
  // 15 simulated seconds, which is about one poll every five seconds.
  const before = polls
  await page.clock.runFor(15_000)
  await expect.poll(() => polls - before).toBeGreaterThanOrEqual(3)
  await page.goBack()
  // A string must match the whole text, so this fails if a number is still shown next to the
  // label.
  await expect(messages).toHaveText('消息')
})

test('loads new messages even if the browser has stopped the timers of the hidden tab', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  // These intervals never fire, so the app needs another trigger to load messages again.
  await page.addInitScript(() => Object.assign(window, { setInterval: () => 0 }))
  await page.goto(inject('app'))
  await page.getByRole('button', { name: '消息' }).getByText(/\d/).waitFor()
  // Only sees requests sent from now on. The one that brought the number above doesn't count.
  await page.waitForRequest(box)
})

test('shows no error dialogs if the workbench repeatedly fails to load messages', async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    expected: /Failed to load/,
  })
  await page.clock.install()
  await page.goto(inject('app'))
  await page.getByRole('button', { name: '待发货' }).waitFor()
  // Set only after the workbench has loaded, so that just the later polls fail.
  await page.route(box, (route) => route.abort())
  await page.clock.runFor(20_000)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})

test('lets the user finish his input before he is asked to sign in again', async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    expected: /status of 401/,
  })
  await page.clock.install()
  const { field, press, answer } = userActions(page)
  await page.goto(`${inject('app')}/#/adminPackage/pages/mall/coupon/couponAdd`)
  await field('券名称').fill('写了一半')
  const ended = { status: 401, json: { code: 1, msg: '证书过期请重新登录' } }
  // The token refresh is refused as well. Otherwise, the app could renew the login without asking
  // the user.
  for (const url of [box, '**/auth/oauth/token?refresh_token=*'])
    await page.route(url, (route) => route.fulfill(ended))
  // Both start together, so the response can't be missed while the clock advances. 5.5 seconds are
  // enough for one poll.
  const poll = () => Promise.all([page.waitForResponse(box), page.clock.runFor(5500)])
  await poll()
  await poll()
  // Leaving the form brings up the question about unsaved input first, and only then the request
  // to sign in.
  await press('首页')
  await answer('填写的内容还没有保存')
  await answer('证书过期请重新登录', '去登录')
  await page.getByPlaceholder('请输入账号').waitFor()
})

test('hides buttons within five minutes after the user has lost the permission for them', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  await page.clock.install()
  await page.goto(inject('app'))
  await page.getByRole('button', { name: '商品管理' }).click()
  const editPrice = page.getByRole('button', { name: '修改价格' })
  // Proves that the button was there. Otherwise, the final check would also pass on an empty list.
  await editPrice.first().waitFor()
  await page.route('**/upms/user/info', async (route) => {
    // Takes the real response and empties only the permissions, so the user stays the same
    // otherwise.
    const { data } = await (await route.fetch()).json()
    await route.fulfill({ json: { code: 0, data: { ...data, permissions: [] } } })
  })
  await page.clock.runFor(300_000)
  await expect(editPrice).toHaveCount(0)
})

test('keeps open pages in their shop if the user is moved to another shop, and then changes the workbench', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('clerk') })
  const shopId = () => page.evaluate(() => JSON.parse(localStorage.shopId).id as string)
  await page.clock.install()
  await page.goto(inject('app'))
  await page.getByRole('heading', { name: '我的待办' }).waitFor()
  const [oldShop, newShop] = [await shopId(), '1512740000000000001']
  // If the sample data already used the new ID, the checks below would prove nothing.
  expect(oldShop).not.toBe(newShop)
  await page.getByRole('button', { name: '收银台' }).click()
  await page.route('**/upms/user/info', async (route) => {
    const { data } = await (await route.fetch()).json()
    const sysUser = { ...data.sysUser, shopId: newShop }
    await route.fulfill({ json: { code: 0, data: { ...data, sysUser } } })
  })
  // Not awaited yet, because the request is only sent when the clock advances.
  const loaded = page.waitForResponse((response) => response.url().includes(`/shopinfo/${newShop}`))
  await page.clock.runFor(300_000)
  await (await loaded).finished()
  // Gives the app time to process the response. Without this, a shop that changes too early could
  // go unnoticed in the next line.
  await page.clock.runFor(100)
  expect(await shopId()).toBe(oldShop)
  await page.goBack()
  // The shop may change only now, when the user is back on the workbench.
  await expect.poll(shopId).toBe(newShop)
})
