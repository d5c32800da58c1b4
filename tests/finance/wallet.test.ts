/*
 * Tests the balance page with a refund that a shop grants to a customer, and with top-ups that
 * fail or succeed. `openRecharge` records each submitted order and offers `payBy`, which confirms
 * the top-up and picks a way to pay. The top-up tests compare the recorded orders at the end, so
 * an order that is missing, repeated or sent too early fails them. The last test installs a
 * replacement for the phone's payment plugin, because success depends on the plugin's answer.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const wallet = 'assetPackage/pages/userBalance'

/** Returns the id of the customer who placed an order. */
async function findCustomerOfOrder(page: Page, orderNo: string): Promise<string> {
  // The function runs within the page, which has the login token and resolves the relative
  // address. It can't see variables of the test, so the order number is passed as an argument. The
  // order must exist, or reading the first record throws.
  return page.evaluate(async (number) => {
    const headers = { Authorization: `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}` }
    const answer = await fetch(`/mall/orderinfo/page?orderNo=${number}`, { headers })
    return (await answer.json()).data.records[0].userId
  }, orderNo)
}

test("adds a refund to the customer's balance and shows its reason", async () => {
  const stored = await loginStorageOf('owner')
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/orderrefunds/list`, { stored })
  const { shown, rows, press, expectToast } = userActions(page)
  await rows.filter({ hasText: '退款申请中' }).first().getByRole('button', { name: '详情查询' }).click()
  // The first element of the match is the whole text, and the second is the number alone. Without
  // a match, this line throws.
  const [, orderNo] = /订单编号:(\d+)/.exec((await shown.locator('.order-no').textContent())!)!
  const customer = await findCustomerOfOrder(page, orderNo!)
  const balance = userActions(
    await openApp(`${inject('app')}/#/${wallet}/userBalance?user_id=${customer}`, {
      stored,
      isOpenedByApp: true,
    }),
  )
  const current = balance.shown.locator('.display .amt').first()
  // The balance has to be read before the refund is granted. If it is 100, the page must later
  // show 105.5.
  const before = Number(await current.textContent())
  await press('同意退款')
  await page.getByRole('radio', { name: '返回余额' }).click()
  await page.getByLabel('退款金额：').fill('5.5')
  await page.getByRole('dialog').getByRole('button', { name: '同意退款', exact: true }).click()
  await expectToast('操作成功')

  // The customer's page was opened before the refund, so it is reloaded to get the new balance.
  await balance.page.reload()
  await expect(current).toHaveText(String(before + 5.5))
  await expect(balance.rows.first()).toContainText(/业务摘要: 订单退款\s*\+ 5.5/)
  await expect(balance.rows.first()).toContainText(`余额：￥ ${before + 5.5}`)
})

/** Opens the page to top up the balance, and collects the orders that the page sends. */
async function openRecharge(page: Page) {
  const orders: object[] = []
  // Orders are recorded from here on, so this must run before the first confirmation.
  page.on('request', (one) => one.url().endsWith('/invest/submit') && orders.push(one.postDataJSON()))
  const actions = userActions(page)
  await actions.press('充值')
  const payBy = async (way: string) => {
    await actions.press('确认充值')
    await page.getByRole('dialog').getByRole('button', { name: way }).click()
  }
  return { ...actions, orders, payBy }
}

const order = { fromSource: 'APP', tradeType: 'APP' }

test('keeps the selected top-up amount after a failure and sends only one order per attempt', async () => {
  const page = await openApp(`${inject('app')}/#/${wallet}/userBalance`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  const { shown, orders, payBy, press, expectToast, answer } = await openRecharge(page)
  // Without a selected amount there must be a message and no order. The list of orders at the end
  // would reveal one.
  await press('确认充值')
  await expectToast('请选择充值金额')
  const option = shown.getByRole('radio', { name: '500 元' })
  await option.click()

  await payBy('微信')
  await expectToast('充值失败')
  // The next attempt is refused by the back end with a reason that the user must see. The attempt
  // after that loses its response, and the user is told that it may have succeeded.
  await page.route(
    '**/invest/submit',
    (route) => route.fulfill({ json: { code: 1, msg: '充值通道维护中' } }),
    {
      times: 1,
    },
  )
  await payBy('支付宝')
  await answer('充值通道维护中')
  await loseNextAnswer(page, '**/invest/submit')
  await payBy('支付宝')
  await answer('没有收到答复，可能已经办好了')

  await expect(option).toBeChecked()
  const chosen = { ...order, amount: '', optionId: expect.stringMatching(/^\d{19}$/) }
  // Three attempts give exactly three orders: one with payment type 1 and two with type 2. The
  // amount is empty because the selected option is identified by its id.
  expect(orders).toEqual(['1', '2', '2'].map((paymentType) => ({ ...chosen, paymentType })))
})

test('accepts a valid top-up amount if none are offered, and shows success only for a confirmed payment', async () => {
  // Init scripts take effect only in documents that are loaded afterwards. The test therefore
  // starts with a blank page and opens the app once the scripts are registered.
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
  await page.addInitScript(() => {
    const native = window as unknown as PhoneWindow & { Capacitor: { PluginHeaders: object[] } }
    // The header announces the plugin `AppPayment` to Capacitor, with one method that returns a
    // promise.
    native.Capacitor.PluginHeaders.push({
      name: 'AppPayment',
      methods: [{ name: 'pay', rtype: 'promise' }],
    })
    // Only alipay with an order number counts as paid. For the other provider the call itself
    // succeeds, but `isPaid` is false, and the page must report a failure.
    native.answers['AppPayment.pay'] = ({ provider, data }) => ({
      isPaid: provider === 'alipay' && Boolean((data as { orderNo: string }).orderNo),
    })
  })
  // With an empty list of options, the page asks the user to type an amount.
  await page.route('**/invest/option/list', (route) => route.fulfill({ json: { code: 0, data: [] } }))
  await page.goto(`${inject('app')}/#/${wallet}/userBalance`)
  const { orders, payBy, press, fill, expectToast } = await openRecharge(page)
  await press('确认充值')
  await expectToast('请输入充值金额')
  // Three decimals are refused. The later 12.5 is accepted and sent as the text '12.5'.
  await fill({ 充值金额: '12.345' })
  await press('确认充值')
  await expectToast('请输入正确的金额')
  await fill({ 充值金额: '12.5' })
  await payBy('微信')
  await expectToast('充值失败')
  await payBy('支付宝')
  await expectToast('充值成功')
  // The two refused inputs sent nothing, so only the two payment attempts appear here.
  expect(orders).toEqual(
    ['1', '2'].map((paymentType) => ({ ...order, amount: '12.5', optionId: '', paymentType })),
  )
})
