/*
 * Covers counter sales, recharges and settlements from the order to the records, all as the user
 * "owner". The tests either make a sale at the counter and follow it into the billing records, or
 * open a list of existing records. Values such as the order number are read from one page and
 * looked for on the next, so the order of the steps matters. Some tests lose, replace or delay
 * responses to check what the user sees then.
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

async function openPage(route: string) {
  const page = await openApp(`${inject('app')}/#/${route}`, {
    stored: await loginStorageOf('owner'),
    expected: lostAnswerError,
  })
  return userActions(page)
}

test('cancels a counter sale in the billing records only once if the response gets lost', async () => {
  const { page, shown, rows, press, back, answer, expectToast } = await openPage(
    'adminPackage/pages/checkstand/index',
  )
  const sent: unknown[] = []
  // Collects the body of each cancel request from the start, so a repeated request would show up
  // as a second entry.
  page.on('request', (one) => one.url().endsWith('/order-record/cancel') && sent.push(one.postDataJSON()))

  await press('常用商品')
  await press('添加云南高山香蕉 自然熟')
  // Added twice on purpose: the cancel request must then contain one item with num 2.
  await press('添加云南高山香蕉 自然熟')
  await page.getByRole('dialog', { name: '常用商品' }).getByRole('button', { name: '关闭' }).click()
  await press('确认下单')
  await press('现金')
  await press('查看订单')

  // The locator is evaluated anew at each use, so after going back it finds the first row of the
  // list again.
  const sale = rows.first()
  await expect(sale).toContainText('开单内容：云南高山香蕉 自然熟')
  await expect(sale).toContainText('操作员：沈国强')
  const number = (await sale.locator('.order-no').textContent())!

  await sale.getByText('开单内容').click()
  await expect(shown).toContainText('支付方式：线下转账')
  // The response to the next cancel request gets lost. The user must still see a success, and
  // "sent" must hold a single request, because the app may not simply cancel again.
  await loseNextAnswer(page, '**/order-record/cancel')
  await press('取消订单')
  await answer(/“云南高山香蕉 自然熟”，￥[\d.]+\s+是否确定要取消订单？/)
  await expectToast('取消成功')
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(shown.getByRole('button', { name: '取消订单' })).toHaveCount(0)
  const orderItems = [{ orderItemId: expect.any(String), num: 2 }]
  expect(sent).toEqual([{ orderId: expect.any(String), orderItems }])

  await back()
  await expect(sale).toContainText('已取消')
  await expect(sale.getByRole('button', { name: '取消订单' })).toHaveCount(0)
  // Changing the hash moves to the order list without reloading the app. The number read earlier
  // finds the same order there.
  await page.evaluate(() => (location.hash = '#/adminPackage/pages/mall/order/list'))
  await expect(rows.filter({ hasText: number })).toContainText('已取消')
})

test('shows the reason if the back end refuses to cancel the sale of a card that was already used', async () => {
  const { page, rows, tab, answer, expectToast } = await openPage(
    'adminPackage/pages/billingRecords/billingRecords',
  )
  // Requests for the order itself fail with a message of their own. The toast must still name the
  // used card, and not show "没有权限".
  await page.route(/\/mall\/orderinfo\/\d+/, (route) => route.fulfill({ json: { code: 1, msg: '没有权限' } }))
  await tab('会员开单')
  const sale = rows.filter({ hasText: '开业储值卡' }).first()
  await sale.getByRole('button', { name: '取消订单' }).click()
  await answer('是否确定要取消订单？')
  await expectToast('该客户已使用“开业储值卡”，不能取消')
  await expect(sale.getByRole('button', { name: '取消订单' })).toBeVisible()
})

test('shows the amount, time and number of a recharge instead of those of the card', async () => {
  const { shown, rows, press, tab, field } = await openPage('adminPackage/pages/checkstand/index')
  await tab('开卡')
  await shown.getByRole('radio', { name: '续卡' }).click()
  await field('充值账户').fill('13812345678')
  // The card appears after the account is entered, and has to be there before an amount is filled
  // in.
  await shown.getByRole('button', { name: /^充值卡名称 鲜果储值卡/ }).waitFor()
  await shown.getByRole('radio', { name: '自定义充值金额' }).click()
  await field('充值金额').fill('88.8')
  await press('提交开单')
  await press('现金')
  await press('查看订单')
  const number = (await rows.first().locator('.order-no').textContent())!
  // Number and time are taken from the record in the list, and the detail page must repeat both.
  const time = /开单时间：([\d-]+ [\d:]+)/.exec((await rows.first().textContent())!)![1]!
  await rows.first().getByText('开单内容').click()
  await expect(shown).toContainText('开单金额：￥88.8')
  await expect(shown).toContainText(number)
  await expect(shown).toContainText(`开单时间：${time}`)
})

test('ignores taps on the old billing records while the records of another tab are loading', async () => {
  const { page, rows, tab } = await openPage('adminPackage/pages/billingRecords/billingRecords')
  await rows.first().waitFor()
  let answer = () => {}
  const isAnswered = new Promise<void>((done) => (answer = done))
  await page.route(/\/order-record\?/, async (route) => {
    await isAnswered
    await route.fallback()
  })
  await tab('会员开单')
  // "force" skips the checks of whether the row can be clicked, so the tap is sent even if the row
  // is disabled or covered. If it opened a record, the new list below would not become visible.
  await rows.first().click({ force: true })
  answer()
  await expect(rows.filter({ hasText: '开业储值卡' }).first()).toBeVisible()
})

test('finds a settlement by its order number and opens the order', async () => {
  const { shown, rows, tab, press, field } = await openPage('adminPackage/pages/settleCenter/index')
  await tab('待结算')
  const order = rows.filter({ hasText: '充值卡订单' }).first()
  // Removes everything but the digits, because the search and the detail page need the bare
  // number.
  const number = (await order.locator('.order-no').textContent())!.replace(/\D/g, '')
  const amount = (await order.locator('.amt').first().textContent())!
  await field('输入订单编号/手机号码/用户昵称进行搜索').fill(number)
  await press('搜索')
  await expect(rows).toHaveCount(1)
  // The amount stands next to the label, so the check looks at their common parent. With one order
  // found, the total must equal the amount of that order.
  await expect(shown.getByText('当前状态下累计金额：').locator('..')).toContainText(amount)
  await order.click()
  await expect(shown).toContainText('订单详情')
  await expect(shown).toContainText(number)
})
