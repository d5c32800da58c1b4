/*
 * Checks the lists of claimed coupons, the coupon orders and the sign-up for a daily campaign, by
 * comparing both the rows shown and the query of the latest list request. openPage prepares the
 * login, starts recording requests and then opens the route. It returns the usual page actions
 * together with find, choose and lastAsked. Since lastAsked reads whatever was recorded last, a
 * test first waits until the rows show the new result.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const shopName = '城南鲜果生活超市（吴中路旗舰店）'

async function openPage(path: string) {
  const stored = await loginStorageOf('owner')
  // The app normally stores the shop's name on its start page. This test doesn't open the start page, so the name is added here.
  const shopId = JSON.stringify({ ...JSON.parse(stored.shopId!), name: shopName })
  // The page starts blank so that the listener below is attached before the app sends its first
  // list request.
  const page = await openApp('about:blank', { stored: { ...stored, shopId } })
  const asked: URLSearchParams[] = []
  page.on('request', (request) => {
    // The pathname has no query, so the pattern can require that it ends in /page or /page/user.
    const { pathname, searchParams } = new URL(request.url())
    // Only requests for the first page are collected, because the list may load further pages at any time.
    if (/\/page(\/user)?$/.test(pathname) && searchParams.get('current') === '1') asked.push(searchParams)
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/${path}`)
  const actions = userActions(page)
  return {
    ...actions,
    // Gives the latest query as a plain object. If no list request has been recorded,
    // Object.fromEntries throws and the test fails.
    lastAsked: () => Object.fromEntries(asked.at(-1)!),
    async find(text: string) {
      await actions.shown.getByRole('textbox').fill(text)
      await actions.press('搜索')
    },
    async choose(tab: string) {
      await actions.shown.getByRole('tab', { name: tab }).click()
      // Waits until nothing is marked is-old, so that callers don't read the rows of the previous
      // tab.
      await expect(page.locator('.is-old')).toHaveCount(0)
    },
  }
}

test('lists the customers who claimed a coupon', async () => {
  const id = '1393510000000000001'
  const { rows, find, choose, lastAsked } = await openPage(`mall/coupon/couponuserDetail?id=${id}`)
  await expect(rows.first()).toHaveText(/领券人：\S+\s*\d{4}-\d\d-\d\d 23:59:59前到期\s*待使用/)

  await choose('已使用')
  await expect(rows.first()).toHaveText(/领券人：\S+\s*订单编号：\d{19}\s*已使用/)
  await choose('已失效')
  await expect(rows.first()).toHaveText(/领券人：\S+\s*已失效/)

  await choose('待使用')
  await find('欧阳晓梅')
  await expect(rows).toHaveText([/领券人：欧阳晓梅/])
  // Status '0' belongs to the tab '待使用', which is why the test returns to that tab before it
  // searches.
  const query = { current: '1', size: '10', descs: 'create_time', status: '0', id }
  expect(lastAsked()).toEqual({ ...query, userName: '欧阳晓梅' })
  await find('')
  // Waiting for more than one row makes sure that the unfiltered list has arrived before its query
  // is checked.
  await expect(rows).not.toHaveCount(1)
  // toEqual rejects extra keys, so clearing the search must remove userName from the query instead
  // of sending it empty.
  expect(lastAsked()).toEqual(query)
})

test('lists the coupons of all customers of the shop if no coupon is selected', async () => {
  const { rows, lastAsked } = await openPage('mall/coupon/couponuser')
  await expect(rows.first()).toHaveText(/领券人：\S+\s*\S+券\s*\d{4}-\d\d-\d\d 23:59:59前到期\s*待使用/)
  // Without a coupon in the address, the query names the shop in shopId and has no id.
  expect(lastAsked()).toEqual({
    ...{ current: '1', size: '10', descs: 'create_time', status: '0' },
    shopId: expect.stringMatching(/^\d{19}$/),
  })
})

test('lists the coupons that a shop has given to a customer', async () => {
  const { page, rows, find, pick } = await openPage('mall/shopUser/list')
  await rows.filter({ hasText: '陈思思' }).getByRole('button', { name: '赠送' }).click()
  await page.getByRole('button', { name: '增加优惠券' }).click()
  await pick()
  await page.getByLabel('数量').fill('4')
  const giving = page.waitForRequest('**/publishCouponsToSpecUser')
  await page.getByRole('button', { name: '确认赠送' }).click()
  // pick was called without a name, so the test learns from the request which coupon was given.
  const [{ couponId }] = (await giving).postDataJSON().publishCouponToSpecUserDtos
  await page.getByText('操作成功').waitFor()

  // Changing the hash moves to another page of the running app without loading the app again.
  await page.evaluate(
    (id) => void (location.hash = `#/adminPackage/pages/mall/coupon/couponuserDetail?id=${id}`),
    couponId,
  )
  await find('陈思思')
  // The array also fixes the number of rows: the 4 coupons just given and 1 more of the same
  // customer.
  await expect(rows).toHaveText(Array(5).fill(/陈思思.*待使用/))
})

test('finds coupon orders by status and order number, and opens their details', async () => {
  const { shown, rows, press, find, choose, back, lastAsked } = await openPage('mall/couponOrder/couponOrder')
  await expect(rows.first()).toHaveText(
    /订单编号:\d+.*券包\s*规格：单规格\s*×\d+\s*销售价\s*￥[\d.]+.*预计结算收益:\s*￥[\d.]+\s*商品小计:\s*￥[\d.]+\s*详情/,
  )
  // An empty status stands for all orders. The tabs change just this value, such as '4' for '已关闭'.
  const query = { current: '1', size: '15', status: '', orderType: '3' }
  expect(lastAsked()).toEqual(query)
  await choose('已关闭')
  await expect(rows.first()).toContainText('已关闭')
  expect(lastAsked()).toEqual({ ...query, status: '4' })

  await choose('待付款')
  await expect(rows.first()).toContainText('待付款')
  // Removes the label and spaces around the number, so that '订单编号:123' becomes '123'.
  const number = (await rows.first().locator('.order-no').textContent())!.replace(/\D/g, '')
  await choose('全部')
  await find(number)
  await expect(rows).toHaveCount(1)
  await press('详情')
  await expect(shown.getByRole('heading', { name: '订单详情' })).toBeVisible()
  await expect(shown.getByText(number)).toBeVisible()
  await back()
  // Going back must keep the search, so the list still has the single order that was found.
  await expect(rows).toHaveCount(1)
})

test('lets a shop sign up for a daily coupon campaign only once, and shows the results', async () => {
  const { page, shown, rows, press, choose, back, lastAsked } = await openPage('dailyGodScroll/index')
  const activity = rows.filter({ hasText: '年末鲜食季' })
  await activity.getByRole('button', { name: '去报名' }).click()
  await expect(shown.getByRole('group', { name: '循环周期' })).toContainText('周一、周二、')

  const reason = '门店评分不足'
  // The refusal arrives as a successful HTTP response with code 1, so the app must look at the
  // code in the body to notice it.
  const refuse = { json: { code: 1, msg: reason, data: null } }
  // Only the first attempt is refused. The second one reaches the back end from the same form.
  await page.route('**/mall/couponDivineBuss', (route) => route.fulfill(refuse), { times: 1 })
  await press('立即报名')
  await page.locator('.toast', { hasText: reason }).waitFor()
  const sending = page.waitForRequest('**/mall/couponDivineBuss')
  await press('立即报名')
  const id = expect.stringMatching(/^\d{19}$/)
  // The shop's name comes from the stored login that openPage has extended, not from a field that
  // the test fills in.
  expect((await sending).postDataJSON()).toEqual({
    couponDivineId: id,
    assumedAmount: 8,
    count: 200,
    shopId: id,
    shopName,
  })
  await page.locator('.toast', { hasText: '报名成功' }).waitFor()
  await expect(activity).toContainText('已报名')
  await expect(activity.getByRole('button')).toHaveCount(0)
  expect(lastAsked()).toEqual({ current: '1', size: '20' })

  await choose('我参与的')
  await expect(rows).toHaveText([/年末鲜食季/, /早餐加油站/, /冬日暖锅节/])
  // The tab with the shop's own campaigns sends the same query plus shopId.
  expect(lastAsked()).toEqual({ current: '1', size: '20', shopId: id })
  await press('查看')
  // A day without results shows just its date, so the three figures are optional. A row such as
  // '2031-05-09 20 160 8%' matches as well.
  await expect(rows.first()).toHaveText(/^\s*\d{4}-\d\d-\d\d\s*(\d+\s*\d+0\s*\d+%)?\s*$/)
  // The pattern above would also accept a first row without figures, so this checks that at least
  // one day has results.
  await expect(rows.filter({ hasText: '%' })).not.toHaveCount(0)

  // The sign-up page always shows the sign-up button, even if the shop has already signed up. The back end must refuse to sign
  // the shop up again.
  await back()
  await page.goto(
    page.url().replace(/#.*/, '#/adminPackage/pages/dailyGodScroll/apply?id=1014869000000000001'),
  )
  await expect(shown.getByText('已报名')).toBeVisible()
  await press('立即报名')
  await page.locator('.toast', { hasText: '门店已报名该活动' }).waitFor()
})
