import type { Page, Request, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, pickInSheet, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

const openCounter = async (start = {}) =>
  openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('owner'),
    ...start,
  })

const button = (page: Page, name: string | RegExp) =>
  topPage(page).getByRole('button', { name, exact: true }).last()

async function add(page: Page, ...goods: [name: string, sku?: string][]) {
  await button(page, '常用商品').click()
  for (const [name, sku] of goods) {
    await button(page, `添加${name}`).click()
    if (sku) await page.getByRole('radio', { name: sku }).click()
  }
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
}

/** Selects an option in a row of the form. */
async function choose(page: Page, row: RegExp, option: string | RegExp) {
  await button(page, row).click()
  await pickInSheet(page, option)
}

async function chooseMember(page: Page, number: string) {
  await page.getByRole('switch', { name: '是否有会员' }).click()
  const field = page.getByRole('textbox', { name: '选择会员' })
  await field.fill(number)
  await expect(field).toHaveValue(`${number}(欧阳晓梅)`)
}

const foot = (page: Page) => page.locator('.foot:visible')
const amountDue = (page: Page) => page.locator('.display:visible')

/** Collects the bodies of all further requests to an endpoint. */
function sentTo(page: Page, endpoint: string) {
  const bodies: ReturnType<Request['postDataJSON']>[] = []
  page.on('request', (request) => request.url().endsWith(endpoint) && bodies.push(request.postDataJSON()))
  return bodies
}

const besideSheet = (page: Page) =>
  topPage(page)
    .locator('.van-overlay:visible')
    .click({ position: { x: 180, y: 40 } })

/** Response of a back end that is busy and accepts the same request later. */
const busy = { json: { code: 1, msg: '系统繁忙，请稍后重试', data: null } }

const success = (page: Page) => page.getByText('订单收款成功').waitFor()

test('charges a member the member price minus a coupon and a manual price reduction', async () => {
  const page = await openCounter()
  const [orders, payments] = [sentTo(page, '/agentOrder'), sentTo(page, '/doGo')]
  await add(page, ['云南高山香蕉 自然熟'], ['阳光玫瑰葡萄 礼盒装', '4串家庭装'])
  await expect(foot(page)).toContainText('￥151.8')
  await chooseMember(page, '13812345678')
  await expect(foot(page)).toContainText('￥144.21')
  await choose(page, /平台优惠券/, /新客立减券/)
  await expect(foot(page)).toContainText('￥139.21')
  await expect(foot(page)).toContainText('优惠金额：￥5')

  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('200')
  await button(page, '现金').click()
  await page.getByText('优惠金额不能大于订单支付金额！').waitFor()
  await expect(amountDue(page)).toContainText('￥139.21')
  // An invalid amount neither starts the payment nor reduces the price.
  await page.getByPlaceholder('请输入优惠金额').fill('1,00')
  await button(page, '现金').click()
  await page.getByText('请输入正确的金额').waitFor()
  await expect(page.getByPlaceholder('请输入优惠金额')).toHaveValue('1,00')
  await besideSheet(page)
  await expect(foot(page)).toContainText('￥139.21')
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('０.1 ')
  await expect(amountDue(page)).toContainText('￥139.11')
  await button(page, '现金').click()
  await success(page)

  expect(orders).toHaveLength(1)
  expect(orders[0]).toMatchObject({ exitMember: true, paymentPrice: 139.21, userShopCouponId: [] })
  expect(orders[0].skus.map((sku: { salePrice: number }) => sku.salePrice)).toEqual([12.16, 132.05])
  expect(payments).toMatchObject([{ amount: 139.11, payType: '3', userId: orders[0].userId }])
})

test('charges the member price for goods that are added while the prices of the other goods are loading', async () => {
  const page = await openCounter()
  await add(page, ['云南高山香蕉 自然熟'])
  await expect(foot(page)).toContainText('￥12.8')
  // If the back end is busy, the member must not be charged the full price.
  await page.route('**/getCheapPrice', (route) => route.fulfill(busy), { times: 1 })
  await chooseMember(page, '13812345678')
  await button(page, '重新计价').waitFor()
  let prices: Route | undefined
  await page.route('**/getCheapPrice', (route) => void (prices = route), { times: 1 })
  await button(page, '重新计价').click()
  await expect.poll(() => prices).toBeDefined()
  await add(page, ['阳光玫瑰葡萄 礼盒装', '4串家庭装'])
  await prices!.continue()
  await expect(foot(page)).toContainText('￥144.21')
})

test('keeps goods in the cart if their price is refused temporarily, and names goods that it removes', async () => {
  const page = await openCounter()
  async function refuseNextPrice(msg: string) {
    const refusal = { json: { code: 1, msg, data: null } }
    await page.route('**/consignment/goodsSpu/*', (route) => route.fulfill(refusal), { times: 1 })
  }
  for (const msg of ['系统繁忙，请稍后重试', '']) {
    await refuseNextPrice(msg)
    await add(page, ['云南高山香蕉 自然熟'])
    await page.getByText(`“云南高山香蕉 自然熟”：${msg}`).waitFor()
    await button(page, '重新计价').click()
    await expect(foot(page)).toContainText('￥12.8')
    await page.getByRole('button', { name: '全部清除' }).click()
  }
  await refuseNextPrice('商品已下架')
  await add(page, ['云南高山香蕉 自然熟'])
  await page.getByText('“云南高山香蕉 自然熟”：商品已下架，已移出购物车').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(topPage(page)).toContainText('购物车是空的')
})

test('accepts full-width quantities, and places no order if the typed quantity is invalid', async () => {
  const page = await openCounter()
  const orders = sentTo(page, '/agentOrder')
  const quantity = page.getByRole('textbox', { name: '数量' })
  await add(page, ['云南高山香蕉 自然熟'])
  await quantity.fill('１２')
  await expect(foot(page)).toContainText('￥12.8')
  await quantity.blur()
  await expect(foot(page)).toContainText('￥153.6')
  await quantity.fill('2.5')
  await button(page, '确认下单').click()
  await page.getByText('“2.5”不能作为数量，当前数量为12').waitFor()
  expect(orders).toEqual([])
  await page.getByRole('button', { name: '确定' }).click()
  await quantity.fill('')
  await button(page, '确认下单').click()
  await page.getByText('没有输入数量，当前数量为12').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await quantity.fill('10000')
  await quantity.blur()
  await expect(foot(page)).toContainText('￥128000')
})

test('asks the user to select a shop if the counter is opened for several shops', async () => {
  const shopId = JSON.stringify({ id: '-1', name: '租户看板' })
  const page = await openCounter({ stored: { ...(await loginStorageOf('admin')), shopId } })
  await expect(topPage(page)).toContainText('请先选择门店')
  await expect(button(page, '确认下单')).toHaveCount(0)
})

test('sells goods to a walk-in customer for cash', async () => {
  const page = await openCounter()
  const [orders, payments] = [sentTo(page, '/agentOrder'), sentTo(page, '/doGo')]
  await button(page, '确认下单').click()
  await page.getByText('请选择商品！').waitFor()
  await add(page, ['云南高山香蕉 自然熟'], ['云南高山香蕉 自然熟'], ['赣南脐橙 当季现摘', '5kg/箱'])
  await choose(page, /选择来源/, '口碑')
  await button(page, '确认下单').click()
  await expect(amountDue(page)).toContainText('￥70.60')
  await button(page, '现金').click()
  await success(page)
  await expect(topPage(page)).toContainText('￥70.6')
  expect(orders).toMatchObject([{ exitMember: false, flowSource: 3, paymentPrice: 70.6 }])
  expect(orders[0]).not.toHaveProperty('platformCouponId')
  expect(payments).toHaveLength(1)
  expect(payments[0]).not.toHaveProperty('relationId')
})

test("doesn't apply a member's prices, coupon or price reduction to the next customer", async () => {
  const page = await openCounter()
  const [orders, prices] = [sentTo(page, '/agentOrder'), sentTo(page, '/computePrice')]
  await chooseMember(page, '13812345678')
  await add(page, ['云南高山香蕉 自然熟'])
  await choose(page, /平台优惠券/, /新客立减券/)
  await expect(foot(page)).toContainText('￥7.16')
  await page.getByRole('switch', { name: '是否有会员' }).click()
  await expect(foot(page)).toContainText('￥12.8')
  expect(prices.at(-1)).toMatchObject({ userPlatformCouponId: '' })
  expect(prices.at(-1).skuItems[0]).not.toHaveProperty('marketPrice')
  await page.getByRole('switch', { name: '是否有会员' }).click()
  await expect(foot(page)).toContainText('￥12.16')
  await expect(button(page, /平台优惠券/)).toContainText('请选择优惠券')
  // This coupon requires a higher amount, so the app must remove the coupon and keep the member price.
  await choose(page, /店铺优惠券/, /会员日八八折券/)
  await page.getByText('不适用于当前商品，已取消使用').waitFor()
  await expect(foot(page)).toContainText('￥12.16')

  await page.getByRole('textbox', { name: '订单备注' }).fill('不要袋子')
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await button(page, '现金').click()
  await success(page)
  await button(page, '返回收银台').click()
  await add(page, ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await expect(amountDue(page)).toContainText('￥12.80')
  expect(orders.map(({ userMessage }) => userMessage)).toEqual(['不要袋子', ''])
})

test('keeps the category and scroll position of the goods list for the next customer', async () => {
  const page = await openCounter()
  const goods = page.getByRole('dialog', { name: '全部商品' })
  const category = goods.getByRole('button', { name: '食品生鲜' })
  const bananas = goods.getByRole('button', { name: '添加小米蕉' })
  await button(page, '全部商品').click()
  await category.click()
  await goods.locator('.is-old').waitFor({ state: 'detached' })
  await bananas.click()
  await goods.getByRole('button', { name: '关闭' }).click()
  await button(page, '确认下单').click()
  await button(page, '现金').click()
  await success(page)
  await button(page, '返回收银台').click()
  await button(page, '全部商品').click()
  await expect(category).toHaveAttribute('aria-current', 'true')
  await expect(bananas).toBeInViewport()
})

test('keeps a placed order at the counter until it is paid or cancelled', async () => {
  const page = await openCounter()
  const orders = sentTo(page, '/agentOrder')
  await chooseMember(page, '13812345678')
  await add(page, ['云南高山香蕉 自然熟'], ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await besideSheet(page)
  await button(page, '确认下单').click()
  await expect(amountDue(page)).toContainText('￥22.32')
  await besideSheet(page)

  // The order must still be there when the counter is opened again.
  await button(page, '首页').click()
  await page.locator('.tabbar').waitFor()
  await page.evaluate(() => (location.hash = '#/adminPackage/pages/checkstand/index'))
  await expect(foot(page)).toContainText('￥22.32')
  await expect(topPage(page).locator('.cart')).toContainText('￥24.32')
  await topPage(page).getByText('云南高山香蕉 自然熟').click({ force: true })
  // The member has reached another level in the meantime. After the order is cancelled, the cart must get the new member price.
  const risen = { id: orders[0].skus[0].skuId, activityPrice: 12.16, marketId: 'risen', marketPrice: 12.16 }
  const answer = { json: { code: 0, data: [risen] } }
  await page.route('**/getCheapPrice', (route) => route.fulfill(answer), { times: 1 })
  await page.getByText('取消订单，修改商品').click()
  await button(page, '加').click()
  await button(page, '确认下单').click()
  await expect(amountDue(page)).toContainText('￥36.48')
  await button(page, '现金').click()
  await success(page)
  expect(orders.map(({ paymentPrice }) => paymentPrice)).toEqual([24.32, 36.48])
  expect(orders[1].skus[0]).toMatchObject({ marketId: 'risen' })
})

test("allows the next sale if the current order is already paid or can't be cancelled", async () => {
  const page = await openCounter()
  const answer = (address: string, reply: object) =>
    page.route(address, (route) => route.fulfill({ json: { code: 0, data: null, ...reply } }), { times: 1 })
  const order = async () => {
    await add(page, ['云南高山香蕉 自然熟'])
    await button(page, '确认下单').click()
    await expect(amountDue(page)).toContainText('￥12.80')
  }
  await order()
  await answer('**/editTotalPayPrice', { code: 1, msg: '订单已支付' })
  await answer('**/doQuery/*', { data: true })
  await button(page, '现金').click()
  await success(page)
  await button(page, '返回收银台').click()

  await order()
  await besideSheet(page)
  await answer('**/orderinfo/cancel/*', { code: 1, msg: '暂无权限' })
  await button(page, '修改或取消').click()
  await page.getByText('取消订单，修改商品').click()
  const question = page.getByRole('alertdialog').filter({ hasText: '暂无权限' })
  await question.getByRole('button', { name: '开下一单' }).click()
  await expect(topPage(page)).toContainText('购物车是空的')

  // This customer pays before the user cancels the order. The app must notice the payment.
  await order()
  await besideSheet(page)
  await answer('**/doQuery/*', { data: true })
  await button(page, '修改或取消').click()
  await page.getByText('取消订单，修改商品').click()
  await success(page)
})

test("doesn't disturb the next sale if the previous customer pays late by QR code", async () => {
  const page = await openCounter()
  const payments = sentTo(page, '/doGo')
  await add(page, ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await button(page, '微信收款码').click()
  await topPage(page).getByText('￥ 12.8').waitFor()
  await button(page, '返回').click()

  await besideSheet(page)
  await button(page, '修改或取消').click()
  await page.getByText('顾客稍后付款，先开下一单').click()
  await add(page, ['赣南脐橙 当季现摘', '5kg/箱'])
  await page.request.post(`${inject('app')}/sandbox/customer/${payments[0].outTradeNo}`, {
    form: { answer: 'pay' },
  })
  await page.getByText('上一单支付成功 ￥12.8').waitFor()
  await expect(foot(page)).toContainText('￥45')

  await button(page, '确认下单').click()
  await button(page, '支付宝收款码').click()
  await topPage(page).getByText('￥ 45').waitFor()
  await page.request.post(`${inject('app')}/sandbox/customer/${payments[1].outTradeNo}`, {
    form: { answer: 'pay' },
  })
  await expect(topPage(page)).toContainText('购物车是空的')
  expect(payments).toHaveLength(2)
})

test('saves the entered price reduction even if the customer pays later', async () => {
  const page = await openCounter()
  await add(page, ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await expect(amountDue(page)).toContainText('￥10.80')
  await besideSheet(page)
  await expect(foot(page)).toContainText('￥10.8')
  const bills = async () => (await page.request.get(`${inject('app')}/sandbox/customer`)).text()
  // The customer's phone must show the reduced price before the user does anything else.
  await expect.poll(bills).toContain('云南高山香蕉 自然熟 ￥10.8')
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('3')
  await page.reload()
  await expect(foot(page)).toContainText('￥9.8')
  await expect.poll(bills).toContain('云南高山香蕉 自然熟 ￥9.8')
})

test('keeps the price reduction if the back end is busy', async () => {
  const page = await openCounter()
  const payments = sentTo(page, '/doGo')
  await add(page, ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await page.route('**/editTotalPayPrice', (route) => route.fulfill(busy), { times: 1 })
  await button(page, '现金').click()
  await page.getByText('系统繁忙').waitFor()
  await button(page, '现金').click()
  await success(page)
  expect(payments).toMatchObject([{ amount: 10.8 }])
})

test('reduces the prices in the cart after the member has bought a card with a discount', async () => {
  const page = await openCounter()
  await add(page, ['云南高山香蕉 自然熟'])
  await page.getByRole('switch', { name: '是否有会员' }).click()
  await page.getByRole('textbox', { name: '选择会员' }).fill('13814126071')
  await expect(button(page, /平台优惠券/)).toBeVisible()
  await expect(foot(page)).toContainText('￥12.8')
  await page.getByRole('tab', { name: '开卡' }).click()
  await button(page, '提交开单').click()
  await page.getByRole('textbox', { name: '手机号' }).fill('13814126071')
  // The customer's details are filled in automatically. Without them, no card can be sold.
  await expect(page.getByRole('button', { name: /^生日/ })).toContainText(/\d{4}/)
  await button(page, '现金').click()
  await success(page)
  await button(page, '返回收银台').click()
  await page.getByRole('tab', { name: '开单' }).click()
  await expect(foot(page)).toContainText('￥12.16')
})

test('ignores taps on the payment methods while they are sliding in', async () => {
  const page = await openCounter({ isUnhurried: true })
  const payments = sentTo(page, '/doGo')
  await add(page, ['云南高山香蕉 自然熟'])
  // Pauses the animation of the payment methods just before its end.
  const still = await page.addStyleTag({
    content: '.ways-to-pay { animation-delay: -0.19s !important; animation-play-state: paused !important }',
  })
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').click()
  await button(page, '微信收款码').click({ force: true })
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  expect(payments).toEqual([])
  await still.evaluate((style: HTMLElement) => style.remove())
  await button(page, '现金').click()
  await success(page)
})

test('accepts cash after a failed payment by phone, and charges the customer only once', async () => {
  const page = await openCounter()
  const reductions = sentTo(page, '/editTotalPayPrice')
  const taken: string[] = []
  page.on('response', async (response) => {
    if (response.url().endsWith('/doGo') && (await response.json()).code === 0)
      taken.push(response.request().postDataJSON().payType)
  })
  await add(page, ['云南高山香蕉 自然熟'])
  await button(page, '确认下单').click()
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await button(page, '扫付款码').click()
  await button(page, '确认收款').click()
  await page.getByPlaceholder('输入或粘贴码的内容').fill('134567890123456799')
  await page.keyboard.press('Enter')
  await page.getByText('顾客账户余额不足，请更换付款方式').waitFor()
  await button(page, '再考虑下').click()
  await button(page, '现金').dblclick()
  await success(page)
  expect(taken).toEqual(['3'])
  // Only one request is allowed, because the back end might subtract the price reduction a second time.
  expect(reductions).toMatchObject([{ discountAmount: '2' }])
})

test('orders a cart at its latest price even if price responses arrive late or in the wrong order', async () => {
  const page = await openCounter()
  const [orders, priced] = [sentTo(page, '/agentOrder'), sentTo(page, '/computePrice')]
  const held: (() => Promise<void>)[] = []
  await page.route('**/computePrice', async (route) => {
    const answer = await route.fetch()
    held.push(() => route.fulfill({ response: answer }))
  })
  await add(page, ['云南高山香蕉 自然熟'])
  await expect.poll(() => held.length).toBe(1)
  for (let taps = 0; taps < 5; taps++) await button(page, '加').click()
  await expect(page.getByRole('textbox', { name: '数量' })).toHaveValue('6')
  // Each tap can send its own price request, so the test waits for the request with all 6 pieces.
  await expect.poll(() => priced.at(-1)?.skuItems?.[0]?.num).toBe(6)
  await expect.poll(() => held.length).toBe(priced.length)
  await button(page, '确认下单').click()

  await held[0]!()
  await expect(foot(page).getByRole('status', { name: '计价中' })).toBeVisible()
  expect(orders).toEqual([])
  await held.at(-1)!()
  await expect(amountDue(page)).toContainText('￥76.80')
  expect(orders).toMatchObject([{ paymentPrice: 76.8, skus: [{ quantity: 6 }] }])
})

test("doesn't place an order if the price calculation fails", async () => {
  const page = await openCounter()
  const orders = sentTo(page, '/agentOrder')
  await add(page, ['云南高山香蕉 自然熟'])
  await expect(foot(page)).toContainText('￥12.8')
  const refusal = { code: 1, msg: '商品已下架', data: null }
  await page.route('**/computePrice', (route) => route.fulfill({ json: refusal }))
  await button(page, '加').click()
  await page.getByText('商品已下架').waitFor()
  await expect(foot(page)).not.toContainText('12.8')
  const priced = page.waitForResponse('**/computePrice')
  await button(page, '确认下单').click()
  await priced
  await page.getByText('商品已下架').waitFor()
  await page.unroute('**/computePrice')
  await button(page, '重新计价').click()
  await expect(foot(page)).toContainText('￥25.6')
  expect(orders).toEqual([])
})
