/*
 * Runs the counter against orders that change or get lost behind its back: a second session
 * cancels or reprices an order, a second counter page places its own, or a request to agentOrder
 * fails. Both openCounter and openUnpaid go through open, which logs in as 'owner', so one test
 * plays both colleagues. openUnpaid works on the first row of its list, so an order must be placed
 * before it is called.
 */
import { inject, test } from 'vitest'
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

/**
 * The route stands after the #, so a query such as ?status=0 is part of the fragment: the app
 * reads it, the server never receives it.
 */
const open = async (route: string) =>
  userActions(
    await openApp(`${inject('app')}/#/adminPackage/pages/${route}`, {
      stored: await loginStorageOf('owner'),
      expected: lostAnswerError,
    }),
  )

async function openCounter() {
  const actions = await open('checkstand/index')
  const { page, shown, press } = actions
  // These locators look up their element at each use, so they stay valid after a reload and can
  // also prove that the payment sheet has gone.
  return {
    ...actions,
    due: page.locator('.display:visible'),
    foot: shown.locator('.foot:visible'),
    async addBananas() {
      await press('常用商品')
      await press('添加云南高山香蕉 自然熟')
      await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
    },
    async scan() {
      await press('确认收款')
      await page.getByPlaceholder('输入或粘贴码的内容').fill('134567890123456788')
      await page.keyboard.press('Enter')
    },
  }
}

/** Opens the list of unpaid orders on a second phone. Returns functions that cancel the latest order or change its price. */
async function openUnpaid() {
  const { page, rows, answer } = await open('mall/order/list?status=0')
  // This means whichever row is first at the moment of the action. Cancelling can move another
  // order there, so the tests open a new list for each change.
  const newest = rows.first()
  return {
    rows,
    async cancel() {
      await newest.getByRole('button', { name: '取消', exact: true }).click()
      await answer('是否确认')
      // Waiting for the message makes sure that the change is done before the counter takes its
      // next step.
      await page.getByText('操作成功').waitFor()
    },
    async price(amount: string) {
      await newest.getByRole('button', { name: '改价' }).first().click()
      await page.getByRole('textbox', { name: '价格' }).fill(amount)
      // The button in the row has the same name, so the search is limited to the dialog.
      await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
      await page.getByText('操作成功').waitFor()
    },
  }
}

test.each(['现金', '微信收款码', '扫付款码'])(
  'refuses a payment by %s if a colleague has cancelled the order, and keeps the cart',
  async (way) => {
    const { shown, press, expectToast, due, foot, addBananas, scan } = await openCounter()
    await addBananas()
    await press('确认下单')
    await expect(due).toContainText('￥12.80')
    const isScanned = way === '扫付款码'
    // A scanned payment takes two steps, so the cancellation falls between choosing the method and
    // entering the code. The other two methods charge on a single press, which therefore comes
    // after the cancellation.
    if (isScanned) await press(way)
    await (await openUnpaid()).cancel()
    if (isScanned) await scan()
    else await press(way)
    await expectToast('订单已取消，请重新下单')

    // The payment sheet is gone but the cart total remains, so the same goods can be ordered again
    // and paid.
    await expect(due).toHaveCount(0)
    await expect(foot).toContainText('￥12.8')
    await press('确认下单')
    await press('现金')
    await shown.getByText('订单收款成功').waitFor()
  },
)

test('tells the user about a changed price before the customer pays', async () => {
  const { page, shown, press, answer, expectToast, due, addBananas, scan } = await openCounter()
  await addBananas()
  const goods = await open('mall/goodsspu/list')
  await goods.rows.filter({ hasText: '云南高山香蕉' }).getByRole('button', { name: '修改价格' }).click()
  await goods.field('销售价').fill('15')
  await goods.press('保存信息')
  // The list comes back after saving. Without this wait, the order could be placed before the new
  // price exists.
  await goods.rows.first().waitFor()
  await press('确认下单')
  await answer('商品价格已变动，合计由￥12.8变为￥15')
  await expect(due).toContainText('￥15.00')

  // The reduction of 2 is typed after the colleague's change, so the amount due is 11 - 2 = 9. The
  // press on cash must not charge yet: it first raises the question about the new amount.
  await (await openUnpaid()).price('11')
  await page.getByPlaceholder('请输入优惠金额').fill('2')
  await press('现金')
  await answer('订单金额已变动，应收￥9')
  await expect(due).toContainText('￥9.00')

  await press('扫付款码')
  // The scanner was opened for ￥9, but the order now costs 10. The scan is refused, and the next
  // press on cash asks about 10 - 2 = 8, because the reduction still applies.
  await (await openUnpaid()).price('10')
  await scan()
  await expectToast('订单金额已变动')
  await press('再考虑下')
  await press('现金')
  await answer('订单金额已变动，应收￥8')
  // The previous press only led to the question, so paying takes another one.
  await press('现金')
  await expect(shown).toContainText(/订单收款成功\s*￥8/)
})

test('keeps the orders of two counter pages apart', async () => {
  const { page, press, foot, addBananas } = await openCounter()
  // Pages of one browser context share local storage, so anything the counter stores there is
  // visible to both pages.
  const second = await page.context().newPage()
  const other = userActions(second)
  await second.goto(page.url())
  await addBananas()
  await press('确认下单')
  // The first order must exist before the second page places its own, otherwise it would be left
  // open which one is the oldest.
  await page.getByRole('dialog', { name: '收款' }).waitFor()
  await other.press('常用商品')
  await other.press('添加高原牧场纯牛奶 250ml×12盒')
  await second.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await other.press('确认下单')
  await second.getByRole('dialog', { name: '收款' }).waitFor()

  // After a reload, each page shows the oldest unpaid order. The cart must not be charged with the price of the other order.
  await page.reload()
  await expect(foot).toContainText('￥12.8')
  await press('修改或取消')
  await page.getByText('取消订单，修改商品').click()
  // Two bananas cost 2 × 12.8 = 25.6. The price of the milk order would lead to another total.
  await press('加')
  await expect(foot).toContainText('￥25.6')
})

test('orders the same goods for a member again if the request for the second order gets lost', async () => {
  const { page, press, due, field, addBananas } = await openCounter()
  const orderBananas = async () => {
    await page.getByRole('switch', { name: '是否有会员' }).click()
    // The wait starts before the number is typed, because a fast response would otherwise be
    // missed.
    const found = page.waitForResponse((one) => one.url().includes('13812345678'))
    await field('选择会员').fill('13812345678')
    await found
    await addBananas()
    await press('确认下单')
  }
  await orderBananas()
  // The member pays 5% less: 12.80 × 0.95 = 12.16.
  await expect(due).toContainText('￥12.16')
  await page.locator('.van-overlay:visible').click({ position: { x: 180, y: 40 } })
  await press('修改或取消')
  await page.getByText('顾客稍后付款，先开下一单').click()
  // The request is aborted before it reaches the back end, so no second order exists yet. The
  // route works once, which lets the repeated 确认下单 through.
  await page.route('**/agentOrder', (route) => route.abort(), { times: 1 })
  await orderBananas()
  await page.getByText('没有收到答复').waitFor()
  await page.getByRole('alertdialog').getByRole('button').click()
  await press('确认下单')
  await press('现金')
  await page.getByText('订单收款成功').waitFor()
  const { rows } = await openUnpaid()
  // The first order is still unpaid and the second is paid, so one row remains. No row would mean
  // that the payment went to the first order, two that the second was placed twice.
  await expect(rows.filter({ hasText: '云南高山香蕉' })).toHaveCount(1)
})

test("continues with a member's order and coupon if the response to the order gets lost", async () => {
  const { page, shown, press, pick, field, due, foot, addBananas } = await openCounter()
  await addBananas()
  await page.getByRole('switch', { name: '是否有会员' }).click()
  await field('选择会员').fill('13812345678')
  await shown.getByRole('button', { name: /平台优惠券/ }).click()
  await pick(/新客立减券/)
  // The coupon takes 5 off the member price: 12.16 - 5 = 7.16.
  await expect(foot).toContainText('￥7.16')
  await loseNextAnswer(page, '**/agentOrder')
  await press('确认下单')
  await expect(due).toContainText('￥7.16')
  await press('现金')
  await expect(shown).toContainText(/订单收款成功\s*￥7.16/)
  const { rows } = await openUnpaid()
  // A list that is still loading has no rows and would pass the next check at once, so some other
  // order must show first.
  await expect(rows.first()).toBeVisible()
  await expect(rows.filter({ hasText: '云南高山香蕉' })).toHaveCount(0)
})
