/*
 * Checks how a shop owner decides on refunds and returns, above all that money isn't paid out by
 * mistake and that a lost answer is reported truthfully. A test finds a request by its status with
 * `firstIn`, opens its details, and taps buttons on the page with `press` or in the open sheet
 * with `decide`. The request caught by `decision` shows what was sent, while the list and
 * `orderOn` show what the back end made of it. Waits and faked answers have to be set up before
 * the tap that triggers them.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
  userActions,
} from '../browser'

setUpTestBrowser()

const open = async (route: string) =>
  openApp(`${inject('app')}/#/adminPackage/pages/mall/${route}`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })

/**
 * The page and its sheet can have buttons of the same name, such as 同意退款. This one searches the
 * topmost page, and `decide` searches the dialog.
 */
const press = (page: Page, name: string) => topPage(page).getByRole('button', { name, exact: true }).click()

/** Taps a button in the open sheet. */
const decide = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true }).click()

/**
 * Returns the row of the first refund request with this status. The row is found by the number of the refund request, so it stays
 * the same when the status changes.
 */
async function firstIn(page: Page, status: string) {
  const rows = topPage(page).locator('.list > li')
  const text = await rows.filter({ hasText: status }).first().textContent()
  return rows.filter({ hasText: /退款流水号: (\d+)/.exec(text!)![1] })
}

/** Returns a function that loads the status texts of the displayed order and its items. */
async function orderOn(page: Page) {
  // The number is read right away, while the details are open. The returned function can therefore
  // be called later, when the app is back on the list.
  const [, number] = /订单编号:(\d+)/.exec((await topPage(page).locator('.order-no').textContent())!)!
  return () =>
    page.evaluate(async (orderNo) => {
      const headers = { Authorization: `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}` }
      const answer = await fetch(`/mall/orderinfo/page?orderNo=${orderNo}`, { headers })
      const [data] = (await answer.json()).data.records
      // The status of the order comes first, followed by one status for each item. An order with
      // two items gives three texts.
      return [data.statusDesc, ...data.listOrderItem.map((item: { statusDesc: string }) => item.statusDesc)]
    }, number)
}

/** Replaces the requested refund amount in the responses of the back end. */
const askFor = (page: Page, applyAmount: number) =>
  page.route(/\/mall\/afterSales\/\d+$/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    const details = { ...data.details, applyAmount }
    await route.fulfill({ response, json: { ...reply, data: { ...data, details } } })
  })

const decision = (page: Page) =>
  page.waitForRequest((request) => request.url().includes('/handler?requestToken='))

test('limits a refund to the paid amount, and asks before refunding more than the customer requests', async () => {
  const page = await open('orderrefunds/list')
  const granted = await firstIn(page, '退款申请中')
  await askFor(page, 3)
  await granted.getByRole('button', { name: '详情查询' }).click()
  const order = await orderOn(page)
  // The user first enters a reason to refuse the refund, but then grants it. The reason must not be sent.
  await press(page, '不同意退款')
  await page.getByPlaceholder('请输入不同意原因').fill('商品已经发出')
  await page.getByRole('dialog', { name: '拒绝原因' }).getByRole('button', { name: '取消' }).click()
  await press(page, '同意退款')
  await page.getByRole('radio', { name: '返回余额' }).click()
  const amount = page.getByLabel('退款金额：')
  // With two decimal points this isn't a number, so the sheet asks for an amount instead of
  // sending a part of it.
  await amount.fill('5.5.0')
  await decide(page, '同意退款')
  await page.getByText('请输入同意退款金额').waitFor()
  await amount.fill('99999')
  await decide(page, '同意退款')
  await page.getByText(/退款金额不能大于实付金额/).waitFor()
  await expect(amount).toHaveValue('99999')
  await amount.fill('5.5')
  // Tries to leave the page while the paid amount is loading. The page must stay open.
  await page.route(
    /\/mall\/orderinfo\/\d+/,
    async (route) => {
      await page.goBack()
      await route.continue()
    },
    { times: 1 },
  )
  await decide(page, '同意退款')
  // A locator is evaluated anew at each use, so it also finds the later dialog about the lost
  // answer.
  const question = page.getByRole('alertdialog', { name: '提示' })
  await expect(question).toContainText('客户申请退款3元，确定要退款5.5元吗？')
  const sent = decision(page)
  await question.getByRole('button', { name: '退款5.5元' }).click()
  await page.getByText('操作成功').waitFor()
  // The amount is sent as the text that was typed. The empty remark proves that the reason from
  // the cancelled refusal is dropped.
  expect((await sent).postDataJSON()).toEqual({
    afterSalesId: expect.stringMatching(/^\d{19}$/),
    agree: true,
    amountBackType: 2,
    refundAmount: '5.5',
    remark: '',
  })
  await expect(granted).toContainText('已退款')
  await expect(granted).toContainText('￥5.50')
  // The refund is only partial, so the goods still have to be packed.
  expect(await order()).toEqual(['待配货', '待配货'])

  // The first request has been refunded and no longer has this status, so this finds another one.
  const refused = await firstIn(page, '退款申请中')
  await refused.getByRole('button', { name: '详情查询' }).click()
  await press(page, '不同意退款')
  await decide(page, '不同意退款')
  await page.getByText('请填写拒绝原因').waitFor()
  await page.getByPlaceholder('请输入不同意原因').fill('商品已经发出')
  await loseNextAnswer(page, /handler\?requestToken=/)
  await decide(page, '不同意退款')
  // The back end did carry out the refusal and only its answer was lost. The app therefore has to
  // look up the current status rather than report a failure.
  await question.filter({ hasText: '该售后单现在是“已驳回”。没有收到答复' }).getByRole('button').click()
  await expect(refused).toContainText('已驳回')
})

test("doesn't take a colleague's smaller refund for the user's own after a lost request", async () => {
  const [page, colleague] = [await open('orderrefunds/list'), await open('orderrefunds/list')]
  const row = await firstIn(page, '退款申请中')
  // Both pages have to open the same refund request, so it is identified by its number.
  const number = /退款流水号: (\d+)/.exec((await row.textContent())!)![1]!
  for (const phone of [page, colleague]) {
    const listed = topPage(phone).locator('.list > li').filter({ hasText: number })
    await listed.getByRole('button', { name: '详情查询' }).click()
    await press(phone, '同意退款')
  }
  await colleague.getByLabel('退款金额：').fill('1')
  await page.route(
    /handler\?requestToken=/,
    async (route) => {
      // The colleague's refund of 1 is completed while the user's request is held back. That
      // request is then aborted and doesn't reach the back end, so the status 已退款 comes from the
      // colleague alone.
      await decide(colleague, '同意退款')
      await colleague.getByText('操作成功').waitFor()
      await route.abort()
    },
    { times: 1 },
  )
  await decide(page, '同意退款')
  await page.getByRole('alertdialog').filter({ hasText: '没有收到答复' }).getByRole('button').click()
  // The amount reveals whose refund it was. The `s` flag lets the pattern span line breaks.
  await expect(topPage(page)).toContainText(/已退款.*退款金额：￥1\.00/s)
})

test('asks before granting a refund of 0 to a customer who has paid', async () => {
  const page = await open('orderrefunds/list')
  const granted = await firstIn(page, '退款申请中')
  await askFor(page, 0)
  await granted.getByRole('button', { name: '详情查询' }).click()
  await press(page, '同意退款')
  await decide(page, '同意退款')
  const question = page.getByRole('alertdialog', { name: '提示' })
  await expect(question).toContainText('客户将收不到退款，确定要同意退款吗？')
  // Cancelling leaves the sheet open, so the same button can be tapped again below.
  await question.getByRole('button', { name: '取消' }).click()

  // With a paid amount of 0.00 there is nothing to lose, and the refund of 0 must be sent without
  // a question. Since nobody typed an amount, it is sent as a number.
  await page.route(/\/mall\/orderinfo\/\d+/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, paymentPrice: '0.00' } } })
  })
  const sent = decision(page)
  await decide(page, '同意退款')
  expect((await sent).postDataJSON()).toMatchObject({ agree: true, refundAmount: 0 })
})

test('accepts and refunds a return without changing the other goods of the order', async () => {
  const page = await open('refndsGoods/index')
  const returned = await firstIn(page, '退货申请中')
  await returned.getByRole('button', { name: '详情查询' }).click()
  await press(page, '退货审核')
  await decide(page, '同意申请')
  await expect(page.getByRole('alert')).toHaveText('请输入售后原因')
  await page.getByPlaceholder('请输入售后原因').fill('同意退货')
  const sent = decision(page)
  await decide(page, '同意申请')
  await page.getByText('审核成功').waitFor()
  expect((await sent).postDataJSON()).toEqual({
    agree: true,
    receivedOrNot: true,
    returnOrNot: true,
    afterReason: '同意退货',
    afterSalesId: expect.stringMatching(/^\d{19}$/),
  })

  await expect(returned).toContainText('退货中')
  await returned.getByRole('button', { name: '详情查询' }).click()
  const order = await orderOn(page)
  await press(page, '收到退货同意退款')
  await expect(returned).toContainText('已退款')
  // The order itself and the other item keep 待评价; the returned item alone changes.
  expect(await order()).toEqual(['待评价', '已退款', '待评价'])
  await returned.getByRole('button', { name: '详情查询' }).click()
  await expect(topPage(page)).toContainText('是否退款：是')
})

test('asks before refunding money if a link has opened the page', async () => {
  const page = await open('refndsGoods/index')
  const returned = await firstIn(page, '退货中')
  await returned.getByRole('button', { name: '详情查询' }).click()
  await topPage(page).getByRole('button', { name: '收到退货同意退款' }).waitFor()
  // Opens the address in a fresh app, without coming from the list. The previous test taps the
  // same button after coming from the list and isn't asked.
  const linked = await openApp(page.url(), { stored: await loginStorageOf('owner') })
  const sent = decision(linked)
  await press(linked, '收到退货同意退款')
  await userActions(linked).answer(/退款[\d.]+元/)
  expect((await sent).postDataJSON()).toMatchObject({ agree: true })
})
