/*
 * Tests a customer's file in the browser: its tabs, and what can be done with the customer's
 * prepaid cards. openFile loads the file of one customer for one user, and returns the user
 * actions bound to that page. The tests for conflicting work open a second file or the checkout,
 * so that the card changes while the first page still shows its former state. Others alter replies
 * with page.route to produce failures or cards that the real reply doesn't contain.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const customer = '1836985000000000001'

async function openFile(id = customer, user = 'owner') {
  const address = `${inject('app')}/#/adminPackage/pages/mall/shopUser/newDetail?id=${id}`
  const page = await openApp(address, { stored: await loginStorageOf(user) })
  return userActions(page)
}

/**
 * Builds a condition for waitForRequest. It compares only the end of the path, so a prefix before
 * it and a query after it don't matter.
 */
const isRequest = (method: string, path: string) => (request: { method(): string; url(): string }) =>
  request.method() === method && new URL(request.url()).pathname.endsWith(path)

test("shows a customer's data, purchases, coupons and notes", async () => {
  const { shown, rows, press, tab, back } = await openFile()
  await expect(shown.getByRole('heading', { name: '欧阳晓梅' }).first()).toBeVisible()
  await expect(shown.locator('.display')).toContainText('可用卡项1')
  await expect(shown.locator('figure')).toContainText('食品生鲜')

  // Only administrators and the school that gives the courses can see that the customer is a student.
  const { shown: shownToAdmin } = await openFile(customer, 'admin')
  await shownToAdmin.getByRole('button', { name: '欧阳晓梅' }).click()
  await expect(shownToAdmin.getByRole('heading', { name: '我的学员' })).toBeVisible()

  await tab('基础信息')
  await expect(shown.getByText('用户性别：女')).toBeVisible()
  await expect(shown.getByText('电子邮箱：暂未设置')).toBeVisible()
  // The page only scrolls if the content of the selected tab doesn't fit on the screen. This tab fits, so the notes above the
  // tabs stay visible.
  const above = shown.getByRole('heading', { name: '最近备注' })
  await expect(above).toBeInViewport()

  await tab('消费记录')
  await expect(above).not.toBeInViewport()
  // The text consists of a label and the number, separated by a colon. The part after the colon
  // must appear again on the page with the details.
  const number = (await rows.first().locator('.order-no').textContent())!.split(':')[1]!
  await rows.first().getByRole('button', { name: '详情' }).click()
  await expect(shown.getByText(number)).toBeVisible()
  await back()

  await tab('可用优惠券')
  await expect(rows.filter({ hasText: '待使用' }).first()).toContainText('全部商品可用')
  await press('查看全部')
  await expect(shown.getByRole('heading', { name: '备注' }).first()).toBeVisible()
})

test('refuses to replace a card that a colleague has already replaced', async () => {
  const [first, second] = [await openFile(), await openFile()]
  // Opens the dialog for the replacement in both files before either is sent, so the second one
  // refers to a card that has been replaced by then.
  for (const { tab, rows } of [first, second]) {
    await tab('卡项信息')
    await rows.filter({ hasText: '正常' }).getByRole('button', { name: '换卡' }).click()
  }
  for (const [{ page, expectToast }, word] of [
    [first, '换卡成功'],
    [second, '原卡已失效'],
  ] as const) {
    // Searches within the dialog, because the list behind it has a button with the same name.
    const sheet = page.getByRole('dialog', { name: '换卡' })
    await sheet.getByRole('radio', { name: '充1000送120' }).click()
    await sheet.getByRole('button', { name: '换卡' }).click()
    await expectToast(word)
  }
})

test('shows the current balance before a card is replaced, even if the customer pays with the card meanwhile', async () => {
  const { page, rows, tab, expectToast } = await openFile()
  await tab('卡项信息')
  const counter = userActions(
    await openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
      stored: await loginStorageOf('owner'),
    }),
  )
  const spend = async (amount: string) => {
    await counter.tab('快速收银')
    await counter.field('会员').fill('13812345678')
    await counter.shown.getByRole('button', { name: /^充值卡 鲜果储值卡/ }).waitFor()
    await counter.field('收款金额').fill(amount)
    await counter.press('充值卡')
    await counter.press('返回收银台')
  }
  // Matches the button in the list and, once the dialog is open, also the one in the dialog. Hence
  // the plain click before the dialog opens and last() afterwards.
  const replace = page.getByRole('button', { name: '换卡' })
  const sheet = page.getByRole('dialog', { name: '换卡' })
  // Waits for the balance of 55, so that the list is loaded before the payment and outdated after
  // it. The payment of 50 leaves 5, and the payment of 2 while the dialog is open leaves 3.
  await rows.filter({ hasText: '正常' }).getByText('55', { exact: true }).waitFor()
  await spend('50')
  await replace.click()
  await expect(sheet).toContainText('卡内余额 ￥5')
  await sheet.getByRole('radio', { name: '充1000送120' }).click()
  await spend('2')
  // The dialog was opened with a balance of 5, so this attempt is refused and the new balance is
  // shown. Only the next tap, with 3 on display, replaces the card.
  await replace.last().click()
  await expectToast('余额已变化')
  await expect(sheet).toContainText('卡内余额 ￥3')
  await replace.last().click()
  await expectToast('换卡成功')
})

test("replaces a customer's card, and then cancels the new card", async () => {
  const { page, shown, rows, press, tab, answer } = await openFile()
  const valid = rows.filter({ hasText: '正常' })
  const lists = '**/mall/rechargecard/user/page?*'
  await page.route(lists, async (route) => {
    const reply = await (await route.fetch()).json()
    // Copies the card with status 1, which the page lists as valid, under another id, so that the
    // customer seems to hold the same kind of card twice.
    const held = reply.data.records.find(({ status }: { status: number }) => status === 1)
    reply.data.records.push({ ...held, id: '1' })
    await route.fulfill({ json: reply })
  })
  await tab('卡项信息')
  // The page must refuse to replace one of two cards of the same kind, because the back end could replace the wrong one.
  await valid.last().getByRole('button', { name: '换卡' }).click()
  await answer('该客户有多张')
  await page.unroute(lists)
  // Leaves the tab and returns, so that the list is loaded without the copy.
  await tab('基础信息')
  await tab('卡项信息')
  await expect(valid).toContainText(['鲜果储值卡 充500送50'])
  await expect(rows.filter({ hasText: '已使用/已过期' }).getByRole('button')).toHaveCount(0)

  await valid.getByRole('button', { name: '换卡' }).click()
  const sheet = page.getByRole('dialog', { name: '换卡' })
  await expect(sheet).toContainText('欧阳晓梅，“鲜果储值卡 充500送50”，卡内余额 ￥55')
  const replace = () => sheet.getByRole('button', { name: '换卡' }).click()
  // Two attempts that must fail come first: one without a choice, and one with a card that is no
  // longer valid. The dialog has to stay open after both.
  await replace()
  await page.locator('.toast', { hasText: '请选择会员卡' }).waitFor()
  await sheet.getByRole('radio', { name: '开业储值卡' }).click()
  await replace()
  await page.locator('.toast', { hasText: '该卡已失效' }).waitFor()
  await sheet.getByRole('radio', { name: '充1000送120' }).click()
  const sending = page.waitForRequest(isRequest('POST', '/mall/rechargecard/user'))
  await replace()
  expect((await sending).postDataJSON()).toEqual({
    cardId: '1124663000000000002',
    shopId: expect.stringMatching(/^\d{19}$/),
    userId: customer,
    oldCardId: '1124663000000000001',
  })
  await page.locator('.toast', { hasText: '换卡成功' }).waitFor()
  await expect(valid).toContainText(['鲜果储值卡 充1000送120'])
  await tab('用户画像')
  await expect(shown.locator('.tab-content')).toContainText('鲜果储值卡 充1000送120')
  await expect(shown.locator('.tab-content')).not.toContainText('充500送50')
  await tab('卡项信息')

  await valid.getByRole('button', { name: '作废' }).click()
  await answer('是否作废', '取消')
  await expect(valid).toHaveCount(1)
  await valid.getByRole('button', { name: '作废' }).click()
  await answer('是否作废')
  await answer('解绑成功')
  // After the cancellation, the app shows the checkout with the sale of a card selected and the
  // customer already filled in.
  await expect(shown.getByRole('radio', { name: '开卡' })).toBeChecked()
  await press('提交开单')
  await expect(page.getByRole('textbox', { name: '手机号' })).toHaveValue('13812345678(欧阳晓梅)')
  await page.keyboard.press('Escape')
  await shown.getByRole('button', { name: '返回' }).click()
  await expect(rows.filter({ hasText: '已使用/已过期' })).toHaveCount(3)
  await expect(valid).toHaveCount(0)
})

test('allows paying with a card of another shop, but not replacing, cancelling or recharging it', async () => {
  const { page, shown, rows, press, tab, field, back } = await openFile('1836985000000000011')
  await tab('卡项信息')
  const theirs = rows.filter({ hasText: '家常菜储值卡' })
  // The exact list of texts also rules out buttons for replacing or cancelling the card.
  await expect(theirs.getByRole('button')).toHaveText(['卡详情', '消费明细'])
  await theirs.getByRole('button', { name: '消费明细' }).click()
  await expect(shown.locator('.display')).toContainText('530 元')
  await expect(shown.getByRole('button', { name: '充值续卡' })).toHaveCount(0)
  await back()

  await rows.filter({ hasText: '充500送50' }).getByRole('button', { name: '消费明细' }).click()
  await press('充值续卡')
  await shown.getByRole('button', { name: /^充值卡名称/ }).click()
  // The locator is evaluated at each use, so it finds the sheet for the recharge here and the one
  // for the payment further down.
  const offered = page.locator('.form-sheet:visible .form-sheet-body .row')
  await expect(offered).toHaveText(['鲜果储值卡 充500送50'])
  await offered.click()

  await tab('快速收银')
  await field('会员').filter({ visible: true }).fill('13813392968')
  await shown.getByRole('button', { name: /^充值卡 / }).click()
  await expect(offered).toHaveText([
    '鲜果储值卡 充500送50（余额 165）',
    '家常菜储值卡（余额 530）阿婆家常菜馆',
  ])
})

test("shows a card's balance, recharges and expenses", async () => {
  const { page, shown, rows, press, field, tab, back } = await openFile()
  await tab('卡项信息')
  // The failure arrives as a normal response with code 1, so the page has to read the code and
  // show the message.
  await page.route('**/das/admin/asset/*/info/*', (route) =>
    route.fulfill({ json: { code: 1, message: '资产服务维护中' } }),
  )
  await shown.getByRole('button', { name: '消费明细' }).click()
  await expect(shown.getByText('资产服务维护中')).toBeVisible()
  await page.unroute('**/das/admin/asset/*/info/*')
  await shown.getByRole('button', { name: '重新加载' }).click()
  // The figures agree: 550 recharged minus three payments of 165 leaves 55.
  await expect(shown.locator('.display')).toContainText('55 元')
  await expect(shown.locator('.display')).toContainText('累计充值 550 元')
  await expect(rows).toContainText(['业务摘要：用户前台充值+550'])
  await tab('余额消费')
  await expect(rows).toContainText(['业务摘要：用于订单支付-165', '-165', '-165'])
  await expect(rows.first()).toContainText('余额：￥55')

  await press('充值续卡')
  await expect(field('充值账户')).toHaveValue('13812345678(欧阳晓梅)')
  await expect(shown.getByRole('group', { name: '当前余额' })).toContainText('55')

  // Simulates that a colleague has replaced the card in the meantime. The page must not select another card for the recharge.
  await back()
  // Gives each card another id, so that the one to be recharged can't be found in the reply.
  await page.route('**/rechargecard/user/info/*', async (route) => {
    const { data, ...reply } = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, data: data.map((card: object) => ({ ...card, id: '1' })) } })
  })
  await press('充值续卡')
  // Waits for the amounts first, because the check for an empty choice could also succeed while
  // the form is still loading.
  await expect(shown.getByRole('radio', { name: '￥300' })).toBeVisible()
  await expect(shown.getByRole('button', { name: /^充值卡名称/ })).toContainText('请选择充值卡')
})
