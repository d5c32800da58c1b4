/*
 * Interrupts payments at the counter with lost responses, back navigation, a reload, a logout or a
 * change of shop, then checks that the payment can still be completed or is shown again with its
 * amount. Some tests intercept requests with page.route, others leave a payment waiting for the
 * customer. A route only affects requests sent after it is set, so each one is installed before
 * the step that triggers the request.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

/**
 * The browser logs this error for aborted requests and for error statuses, both of which these
 * tests cause on purpose.
 */
const openCounter = async () =>
  openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('owner'),
    expected: /Failed to load resource/,
  })

/**
 * The exact name keeps out buttons whose longer name contains this one, and last() settles the
 * choice if several on the top page still match.
 */
const button = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true }).last()

const success = (page: Page) => page.getByText('订单收款成功').waitFor()

test('charges a cash payment only once if the response gets lost', async () => {
  const page = await openCounter()
  // Holds the order number of each payment that the back end accepted, not of each attempt.
  const taken: string[] = []
  let isCut = true
  await page.route('**/doGo', async (route) => {
    // The request really reaches the back end here, so the money is taken even if the response is
    // then withheld from the page.
    const answer = await route.fetch()
    if ((await answer.json()).code === 0) taken.push(route.request().postDataJSON().outTradeNo)
    await (isCut ? route.abort() : route.fulfill({ response: answer }))
  })
  // Queries fail too, so the counter cannot find out whether the payment succeeded and has to keep
  // checking.
  await page.route('**/doQuery/*', (route) => (isCut ? route.abort() : route.continue()))

  await page.getByRole('tab', { name: '快速收银' }).click()
  await page.getByRole('radio', { name: '散客' }).click()
  await page.getByRole('textbox', { name: '收款金额' }).fill('12.50')
  await button(page, '现金').click()
  await page.getByText('正在核对是否已收款').waitFor()
  // Both handlers read this variable at every request, so the connection works again from here on.
  isCut = false
  // The counter may already show new buttons for the next customer, so the old button is only tapped if it still exists.
  await button(page, '现金').evaluate((cash: HTMLElement) => cash.isConnected && cash.click())
  await success(page)
  // Repeated requests are allowed, but a second accepted charge would make this list longer.
  expect(taken).toHaveLength(1)
})

test('accepts cash after showing a QR code for the payment, even if the back end returns errors for unpaid orders', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  await button(page, '收银台').click()
  // This stays in place until the end of the test, so the final success cannot come from a query
  // and must follow from the cash payment itself.
  await page.route('**/doQuery/*', (route) =>
    route.fulfill({ json: { code: 1, msg: '订单未支付', data: null } }),
  )
  await button(page, '常用商品').click()
  await button(page, '添加云南高山香蕉 自然熟').click()
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await button(page, '确认下单').click()
  await button(page, '微信收款码').click()
  await topPage(page).getByText('￥ 12.8').waitFor()
  // The browser's back button first closes the page with the QR code, then the payment sheet. The counter stays open.
  await page.goBack()
  await button(page, '现金').waitFor()
  await page.goBack()
  // The payment sheet is closed now, so its cash button must be gone.
  await expect(button(page, '现金')).toHaveCount(0)
  // The browser's forward button opens the page with the QR code again.
  await page.goForward()
  await page.getByRole('img', { name: '收款码' }).waitFor()
  await page.goBack()
  await button(page, '确认下单').click()
  await button(page, '现金').click()
  await success(page)
})

test('restores a pending payment and its price reduction after a reload and a new login', async () => {
  const page = await openCounter()
  await button(page, '常用商品').click()
  await button(page, '添加云南高山香蕉 自然熟').click()
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await button(page, '确认下单').click()
  // The amount due becomes 12.80 - 0.30 = 12.50, the figure expected after the reload and again
  // after the login.
  await page.getByPlaceholder('请输入优惠金额').fill('0.3')
  // Only the first attempt to save the reduction fails. The second press has to send it again,
  // otherwise the customer would be asked for 12.80.
  await page.route('**/editTotalPayPrice', (route) => route.fulfill({ status: 500 }), { times: 1 })
  await button(page, '扫付款码').click()
  await page.getByText('操作失败，请稍后重试').waitFor()
  await button(page, '扫付款码').click()
  await button(page, '确认收款').click()
  await page.getByPlaceholder('输入或粘贴码的内容').fill('134567890123456700')
  await page.keyboard.press('Enter')
  // The payment stays open until the customer's answer is posted near the end of the test.
  await page.getByText('等待顾客付款').waitFor()

  // A reload discards the page's variables, so the question and the amount must be restored from
  // what was stored elsewhere.
  await page.reload()
  const question = page.getByRole('dialog', { name: '确认是否收款' })
  await expect(question).toContainText('等待顾客付款')
  await expect(question).toContainText('￥12.50')

  // The token is revoked by a direct request, without the app's own logout code. The app therefore
  // still holds its old login and has to ask for a new one.
  await page.evaluate(() => {
    const headers = { Authorization: `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}` }
    return fetch('/auth/token/logout', { method: 'DELETE', headers })
  })
  await page.getByRole('alertdialog').getByRole('button', { name: '去登录' }).click()
  await page.getByPlaceholder('请输入账号').fill('owner')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByRole('button', { name: '收银台' }).click()
  await expect(question).toContainText('￥12.50')

  const customer = `${inject('app')}/sandbox/customer`
  // The lookbehind keeps only the digits after /customer/, taken from the first match in the
  // response.
  const [orderNo] = /(?<=\/customer\/)\d+/.exec(await (await page.request.get(customer)).text())!
  // The payment also closes the scanner if the user is scanning again.
  await button(page, '确认收款').click()
  const scanner = page.getByRole('dialog', { name: '扫码' })
  await scanner.waitFor()
  // The customer pays while the scanner is open, so the counter must notice the payment without
  // another scan.
  await page.request.post(`${customer}/${orderNo}`, { form: { answer: 'pay' } })
  await success(page)
  await expect(scanner).toHaveCount(0)
})

test('shows a pending payment again when its shop is selected at the counter', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  // Unlike button, this accepts a partial name, but the click fails if more than one button
  // matches.
  const chooseShop = (name: string) => topPage(page).getByRole('button', { name }).click()
  await button(page, '收银台').click()
  await page.getByRole('tab', { name: '快速收银' }).click()
  await page.getByRole('radio', { name: '散客' }).click()
  await page.getByRole('textbox', { name: '收款金额' }).fill('88')
  await button(page, '扫付款码').click()
  await button(page, '确认收款').click()
  await page.getByPlaceholder('输入或粘贴码的内容').fill('134567890123456700')
  await page.keyboard.press('Enter')
  await page.getByText('等待顾客付款').waitFor()

  await page.goto(inject('app'))
  await chooseShop('城南鲜果')
  // This leaves the shop again, so the counter opens without one and the shop has to be selected
  // there.
  await chooseShop('租户看板')
  await button(page, '租户').waitFor()
  await button(page, '收银台').click()
  await button(page, '选择门店').click()
  await chooseShop('城南鲜果')
  const question = page.getByRole('dialog', { name: '确认是否收款' })
  await expect(question).toContainText('等待顾客付款')
  await expect(question).toContainText('￥88.00')
})
