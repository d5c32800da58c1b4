/*
 * Tests the caterer's side of meal orders: group meals, pickup orders and the group chat of an
 * order. `openPage` logs in as the caterer and returns the helpers from `userActions` for that
 * page. The first test also uses the sandbox's customer page to book and pay, so an order passes
 * from the customer to the caterer and back. Two caterer pages at once show what happens when one
 * list is outdated. Orders are followed by their number, since price and tab change on the way.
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

async function openPage(route: string, expected?: RegExp) {
  const page = await openApp(`${inject('app')}/#/businessPackage/pages/${route}`, {
    stored: await loginStorageOf('caterer'),
    expected,
  })
  const actions = userActions(page)
  // The pages opened here have at least one row at first, and the helpers are returned once it is
  // visible.
  await actions.rows.first().waitFor()
  return actions
}

test('books a group meal, changes its price, and hands it over after the payment', async () => {
  const customer = await openApp(`${inject('app')}/sandbox/customer`)
  const meal = customer.locator('form', { hasText: '加班夜宵 大肉面' }).filter({ hasText: '下单' })
  // The time isn't selected by the test, so the form sends its first option. This text must appear
  // in the order below.
  const time = await meal.locator('[name=time] option').first().textContent()
  await meal.locator('[name=spec]').selectOption({ label: '双份 ￥42' })
  await meal.locator('[name=addOn]').selectOption({ label: '加荷包蛋 +2' })
  await meal.locator('[name=way]').selectOption('自提')
  await meal.locator('[name=count]').fill('10')
  await meal.getByRole('button', { name: '下单' }).click()
  const bill = customer.locator('form', { hasText: '待付款' }).first()
  // 10 portions at 42 make 420 for the goods, and 21 come on top, 20 of them from the add-on at 2
  // each.
  await expect(bill).toContainText('￥441')

  const { page, rows, press, tab, expectToast, answer } = await openPage('groupMeal/orderList')
  await tab('待付款')
  const order = rows.filter({ hasText: /总金额：\D*441/ })
  await expect(order).toContainText(`双份，加荷包蛋，${time}`)
  // Read before the price changes. `order` is found by its total of 441 and matches nothing
  // afterwards, so `mine` uses the number.
  const number = (await order.locator('.order-no').textContent())!.replace(/\D/g, '')
  const colleague = await openPage('groupMeal/orderList')
  await colleague.tab('待付款')
  const unpaid = colleague.rows.filter({ hasText: number })
  // The colleague's sheet opens first and keeps the old price while the other page saves 380.
  await unpaid.getByRole('button', { name: '改价' }).click()
  await order.getByRole('button', { name: '改价' }).click()
  await page.getByRole('textbox', { name: '价格' }).fill('380')
  await page.getByRole('dialog').getByRole('button', { name: '改价' }).click()
  await expectToast('操作成功')
  const mine = rows.filter({ hasText: number })
  // The goods go from 420 to 380, a change of -40, and the total from 441 to 401.
  await expect(mine).toContainText(/商品金额：.*420.*总金额：.*401.*优惠或改价：-40/)

  // The colleague's list still shows the old price. The app must show the current price before the colleague can save another
  // one.
  const prices = colleague.page.getByRole('dialog')
  await prices.getByRole('textbox', { name: '价格' }).fill('400')
  await prices.getByRole('button', { name: '改价' }).click()
  // Refuses to overwrite the 380. The sheet then still holds the unsaved 400, so closing it asks
  // for another confirmation.
  await colleague.answer('“价格”现在是“380”', '取消')
  await colleague.tapBesideSheet()
  await colleague.answer('离开')
  await customer.reload()
  // The bill of 401 proves that the colleague's 400 was never saved. The reload is needed, because
  // the customer's page was loaded before the change.
  await expect(bill).toContainText('￥401')
  await bill.getByRole('button', { name: '付款' }).click()
  // The paid order no longer has a form on the customer's page, which also ensures that the
  // payment is done before the colleague tries to cancel.
  await expect(customer.locator('form', { hasText: number })).toHaveCount(0)
  // The colleague's list doesn't show yet that the meal has been paid. The app must refuse to cancel the order.
  await unpaid.getByRole('button', { name: '取消', exact: true }).click()
  await colleague.answer('是否确认取消')
  await colleague.expectToast('该订单已支付')

  await tab('新订单')
  await mine.getByRole('button', { name: '接单' }).click()
  await expect(mine).toHaveCount(0)
  await tab('待发货')
  await mine.getByRole('button', { name: '提货' }).click()
  // The question must name the meal and the changed total, so the caterer can tell which order it
  // is about.
  await answer('，“加班夜宵 大肉面”，￥401 是否确认提货此订单')
  await expect(mine).toHaveCount(0)
  await page.getByPlaceholder('输入订单号搜索').fill(number)
  const asked = page.waitForRequest(/foodOrderInfo\/page/)
  await press('搜索')
  // With a string, `toMatch` looks for this exact text inside the address, so `?` isn't a pattern
  // character here.
  expect((await asked).url().replace(/shopId=\d+/, 'shopId')).toMatch(
    `?current=1&size=10&descs=create_time&orderNo=${number}&status=1&shopId&orderTag=31`,
  )
  await tab('待评价')
  await expect(rows).toHaveCount(1)
})

test('opens the new group meal orders from the workbench, then accepts or declines them', async () => {
  const { page, shown, rows, press, tab, expectToast, answer } = await openPage('groupMeal/orderList')
  await page.goto(`${inject('app')}/#/pages/home/index`)
  const todo = shown.getByRole('button', { name: /团餐$/ })
  // The button's text starts with the number of waiting orders: '3团餐' would give 3. The list must
  // then have as many rows.
  const count = Number.parseInt((await todo.textContent())!)
  await todo.click()
  await expect(rows).toHaveCount(count)

  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  const openNew = async () => {
    await tab('新订单')
    // The first run of at least 16 digits in the row is the order number, as shorter numbers such
    // as phone numbers don't match.
    const number = /\d{16,}/.exec((await rows.first().textContent())!)![0]
    await rows.first().getByRole('button', { name: '详情查询' }).click()
    return number
  }
  const taken = await openNew()
  await press('接单')
  await expectToast('操作成功')
  await expect(button('接单')).toHaveCount(0)
  await press('返回')
  await expect(rows.filter({ hasText: taken })).toHaveCount(0)
  // The accepted order has left this tab, so the first row is now a different order, which can be
  // declined.
  await openNew()
  await press('拒单')
  await answer('是否确认拒绝此订单')
  await shown.getByText('已取消').first().waitFor()
  await expect(button('拒单')).toHaveCount(0)
})

test('sends a meal without a waybill number if the caterer delivers it', async () => {
  const { page, shown, rows, press, tab, expectToast, pick } = await openPage('groupMeal/orderList')
  await tab('待发货')
  await rows.getByRole('button', { name: '发货' }).first().click()
  // The sheet's number field is left alone throughout. Choosing the delivery by the caterer has to
  // be enough for the order to be sent.
  await press('提交')
  const sheet = page.getByRole('dialog', { name: '订单发货' })
  await sheet.getByRole('button', { name: '物流公司' }).click()
  await pick()
  await sheet.getByRole('button', { name: '确认发货' }).click()
  await expectToast('发货成功')
  await shown.getByRole('heading', { name: '商家自送' }).waitFor()
})

test('finds a meal order for pickup, and hands it over only once if the response gets lost', async () => {
  const { page, rows, press, expectToast, answer } = await openPage('foodPickUpOrder/index', lostAnswerError)
  const waiting = rows.filter({ hasText: '确认提货' })
  // The first two bold texts of a row are the phone number and the pickup number.
  const [phoneNumber, pickUpNumber] = await waiting.first().locator('b').allTextContents()
  const search = page.getByPlaceholder('请输入账号')
  await search.fill('没有这个人')
  await search.press('Enter')
  await expect(rows).not.toHaveCount(0)
  await press('搜索')
  await expect(rows).toHaveCount(0)
  await search.fill(phoneNumber!)
  await press('搜索')
  // `count()` doesn't wait for rows, so the search result has to be visible before it is counted.
  await waiting.first().waitFor()

  const count = await waiting.count()
  const handOver = waiting.first().getByRole('button', { name: '确认提货' })
  await handOver.click()
  // Declines once, so this must not change the count. The loss is set up afterwards to hit the
  // request of the confirmed attempt.
  await answer(`，取货号：${pickUpNumber}`, '再考虑下')
  await loseNextAnswer(page, '**/takegoods/*')
  await handOver.click()
  await answer('确认提货')
  await expectToast('操作成功')
  // Exactly one order fewer, although the answer was lost: it was handed over, and no second one
  // with it.
  await expect(waiting).toHaveCount(count - 1)
})

test('lets the user return to the group chat of an order after leaving the chat', async () => {
  const { page, shown, rows, press, tab } = await openPage('groupMeal/orderList')
  const message = shown.getByRole('textbox', { name: '消息' })
  const title = shown.getByRole('heading', { name: /^订单/ })
  const chat = rows.first().getByRole('button', { name: '订单群聊' })
  await tab('待收货')
  await chat.click()
  await title.waitFor()
  await message.fill('您的团餐已经出发')
  await message.press('Enter')
  await shown.getByRole('log').getByText('您的团餐已经出发').waitFor()
  await press('更多')
  await press('删除并退出')
  // Opening the chat again after leaving must bring the user back into it, with the earlier
  // message still in the log.
  await chat.click()
  await title.waitFor()
  await shown.getByRole('log').getByText('您的团餐已经出发').waitFor()

  // A conversation that doesn't exist gives a message and no text field, so nothing can be written
  // into it.
  await page.goto(`${inject('app')}/#/timPackage/pages/TUI-Chat/chat?conversationID=GROUP1`)
  await shown.getByText('该群聊不存在').waitFor()
  await expect(message).toHaveCount(0)
})
