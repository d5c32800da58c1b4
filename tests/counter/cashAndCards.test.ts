import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  topPage,
} from '../browser'

setUpTestBrowser()

async function openCounter(tab: '开卡' | '快速收银', expected?: RegExp) {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('owner'),
    expected,
  })
  await page.getByRole('tab', { name: tab }).click()
  return page
}

/** Collects the bodies of all POST requests to an address. */
function sentTo(page: Page, address: string) {
  const bodies: Record<string, unknown>[] = []
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith(address)) bodies.push(request.postDataJSON())
  })
  return bodies
}

const numberField = (page: Page, label: string) =>
  page.getByRole('textbox', { name: label, exact: true }).filter({ visible: true })

/** Enters a complete phone number, so that the customer with this number is selected automatically. */
async function choose(page: Page, label: string, number: string, name: string) {
  await numberField(page, label).fill(number)
  await expect(numberField(page, label)).toHaveValue(`${number}(${name})`)
}

/** Selects the buyer of a card and waits until the known details of the buyer are filled in. */
async function chooseCardBuyer(page: Page) {
  await choose(page, '手机号', '13812345678', '欧阳晓梅')
  await expect(page.getByRole('textbox', { name: '姓名' })).toHaveValue('欧阳晓梅')
}

const payBy = (page: Page, way: string) =>
  page.getByRole('button', { name: way, exact: true }).filter({ visible: true }).click()

async function scanPaymentCode(page: Page, code: string) {
  await userActions(page).press('确认收款')
  await page.getByPlaceholder('输入或粘贴码的内容').fill(code)
  await page.keyboard.press('Enter')
}

const paid = (page: Page) => expect(topPage(page).getByText('订单收款成功')).toBeVisible()

test('accepts a freely entered amount from a walk-in customer, and keeps an invalid amount for correction', async () => {
  const page = await openCounter('快速收银')
  const payments = sentTo(page, '/doGo')
  await payBy(page, '现金')
  await expect(page.getByText('请选择用户')).toBeVisible()
  await page.getByRole('radio', { name: '散客' }).click()
  await expect(
    page.getByRole('button', { name: '充值卡', exact: true }).filter({ visible: true }),
  ).toHaveCount(0)
  const amount = page.getByRole('textbox', { name: '收款金额' })
  await amount.fill('十元')
  await payBy(page, '现金')
  await expect(page.getByText('请输入正确的金额')).toBeVisible()
  await expect(amount).toHaveValue('十元')
  await amount.fill('12.50')
  const cash = page.getByRole('button', { name: '现金', exact: true }).filter({ visible: true })
  await cash.dblclick()
  await page.getByText('支付成功').waitFor()
  // Another tap just before the next page opens must not charge the customer again.
  await cash.evaluateAll((buttons: HTMLElement[]) => buttons.forEach((button) => button.click()))
  await paid(page)
  expect(payments).toEqual([
    {
      userId: expect.any(String),
      outTradeNo: expect.any(String),
      amount: '12.50',
      paymentPrice: 12.5,
      body: '快速收银订单',
      payType: '3',
      tradeType: 'CASH',
      quitUrl: '127.0.8.1',
      scene: 'ORDER',
    },
  ])

  // The billing records must open in the tab for this type of sale. Back at the counter, the walk-in customer must still be
  // selected.
  const { press, back, shown } = userActions(page)
  await press('查看订单')
  await expect(shown.getByRole('tab', { name: '快速收银' })).toHaveAttribute('aria-selected', 'true')
  await expect(shown.locator('.list')).toContainText('12.5')
  await back()
  await press('返回收银台')
  await expect(shown.getByRole('radio', { name: '散客' })).toBeChecked()
  await expect(amount).toHaveValue('')
})

test("refuses a QR code with a sentence instead of the customer's payment code", async () => {
  const page = await openCounter('快速收银')
  const payments = sentTo(page, '/doGo')
  await page.getByRole('radio', { name: '散客' }).click()
  await page.getByRole('textbox', { name: '收款金额' }).fill('12.50')
  await payBy(page, '扫付款码')
  await scanPaymentCode(page, '订单12345收款成功')
  await userActions(page).expectToast('这不是付款码')
  expect(payments).toEqual([])
})

test('charges the card of the selected member, not the card of the previous member', async () => {
  const page = await openCounter('快速收银')
  const payments = sentTo(page, '/doGo')
  const card = page.getByRole('button', { name: /^充值卡 / })
  await choose(page, '会员', '13812345678', '欧阳晓梅')
  // The member's only card is selected automatically.
  await expect(card).toContainText('鲜果储值卡 充500送50（余额 55）')
  await page.getByRole('textbox', { name: '收款金额' }).fill('20.5')

  // While the member's phone number is being changed, a tap on a payment method must not charge the previous member.
  let lookup: Route | undefined
  await page.route(/queryUserLike/, (route) => void (lookup = route), { times: 1 })
  const member = numberField(page, '会员')
  await member.fill('+86 138-1276-4594')
  await payBy(page, '充值卡')
  await expect(card).toContainText('请选择充值卡')
  await expect.poll(() => lookup).toBeDefined()
  await lookup!.continue()
  await expect(member).toHaveValue('13812764594(阿依古丽·买买提)')
  await expect(card).toContainText('（余额 110）')
  expect(payments).toHaveLength(0)

  // If the entered phone number is unknown, a tap on a payment method must not charge the previously selected member.
  await member.fill('1381234567890')
  await page.keyboard.press('Enter')
  await page.getByText('暂无数据').waitFor()
  await payBy(page, '充值卡')
  await page.getByText('请选择用户').waitFor()
  expect(payments).toHaveLength(0)

  // The user taps the payment method before the member's cards have loaded.
  await page.route(/rechargecard\/user\/info/, () => undefined, { times: 1 })
  await choose(page, '会员', '13812345678', '欧阳晓梅')
  await payBy(page, '充值卡')
  await paid(page)
  expect(payments).toMatchObject([{ amount: '20.5', payType: '6', relationId: expect.any(String) }])
})

test("cancels a member's wrong order when a corrected one is placed, but keeps the unpaid orders of other members", async () => {
  const page = await openCounter('快速收银')
  const bills = async () => (await page.request.get(`${inject('app')}/sandbox/customer`)).text()
  const amount = page.getByRole('textbox', { name: '收款金额' })
  const refuse = async (typed: string) => {
    await amount.fill(typed)
    // The member's only card is selected as soon as it has loaded.
    await expect(page.getByRole('button', { name: /^充值卡 / })).not.toContainText('请选择充值卡')
    await payBy(page, '充值卡')
    await page.getByText('充值卡余额不足').waitFor()
    expect(await bills()).toContain(`快速收银 ￥${typed}`)
  }
  const pay = async (typed: string) => {
    await amount.fill(typed)
    await payBy(page, '现金')
    await paid(page)
    await topPage(page).getByRole('button', { name: '返回收银台' }).click()
  }
  await choose(page, '会员', '13812345678', '欧阳晓梅')
  await refuse('2050')
  await pay('20.5')
  await expect.poll(bills).not.toContain('快速收银 ￥2050')

  // Leaves an unpaid order of one member and serves another member. The order must be kept, because members can still pay at
  // home.
  await choose(page, '会员', '13812345678', '欧阳晓梅')
  await refuse('300')
  await choose(page, '会员', '13812764594', '阿依古丽·买买提')
  await pay('12')
  expect(await bills()).toContain('快速收银 ￥300')
})

test('keeps a recharge amount that was entered before the customer was selected', async () => {
  const page = await openCounter('开卡')
  await topPage(page).getByRole('radio', { name: '续卡' }).click()
  await topPage(page).getByRole('radio', { name: '自定义充值金额' }).click()
  await numberField(page, '充值金额').fill('88.8')
  await choose(page, '充值账户', '13812345678', '欧阳晓梅')
  await topPage(page).getByRole('radio', { name: '￥300' }).waitFor()
  await expect(topPage(page).locator('.foot:visible')).toContainText('￥88.8')
})

test('selects the first recharge amount for each customer, and keeps the payment open until it has loaded', async () => {
  const page = await openCounter('开卡')
  const { press, expectToast } = userActions(page)
  const amounts = topPage(page).getByRole('radio', { name: '￥' }).filter({ visible: true })
  await topPage(page).getByRole('radio', { name: '续卡' }).click()
  await choose(page, '充值账户', '13812345678', '欧阳晓梅')
  await expect(amounts.first()).toBeChecked()

  // The amount that is selected for the first customer isn't offered to the second one.
  let respond = () => {}
  const responding = new Promise<void>((done) => (respond = done))
  await page.route('**/investOption/card/page*', async (route) => {
    const { data, ...reply } = await (await route.fetch()).json()
    await responding
    await route.fulfill({ json: { ...reply, data: { ...data, records: data.records.slice(1) } } })
  })
  await choose(page, '充值账户', '13812555136', '陈思思')
  await press('提交开单')
  await payBy(page, '现金')
  await expectToast('正在加载，请稍候')
  respond()
  await expect(amounts.first()).toBeChecked()
  await payBy(page, '现金')
  await paid(page)
})

test('accepts cash from a member even if neither his cards nor the payment methods of other customers have loaded', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  const refuse = (route: Route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } })
  await page.route(/rechargecard\/user\/info|investCard=false/, refuse)
  await page.goto(`${inject('app')}/#/adminPackage/pages/checkstand/index`)
  await page.getByRole('tab', { name: '快速收银' }).click()
  await choose(page, '会员', '13812345678', '欧阳晓梅')
  await topPage(page).getByRole('textbox', { name: '收款金额' }).fill('20.5')
  await payBy(page, '现金')
  await paid(page)
})

test('sells only the selected card, even if a colleague takes cards off sale meanwhile', async () => {
  const page = await openCounter('开卡')
  const { press, expectToast } = userActions(page)
  const payments = sentTo(page, '/doGo')
  const colleague = userActions(
    await openApp(`${inject('app')}/#/businessPackage/pages/card/cardOptionManage/index`, {
      stored: await loginStorageOf('owner'),
    }),
  )
  const takeOffSale = async (name: string) => {
    await colleague.rows.filter({ hasText: name }).getByRole('button', { name: '作废' }).click()
    await colleague.answer(name)
    await colleague.expectToast('作废成功')
  }
  const offer = topPage(page).getByRole('radio', { name: '企业福利储值卡' })
  await offer.click()
  await takeOffSale('充1000送120')
  await topPage(page).getByRole('radio', { name: '次卡' }).click()
  await topPage(page).getByRole('radio', { name: '充值卡' }).click()
  await expect(offer).toBeChecked()
  await press('提交开单')
  await chooseCardBuyer(page)

  // The list gets shorter while the payment code is being scanned.
  await payBy(page, '扫付款码')
  await takeOffSale('充500送50')
  await scanPaymentCode(page, '134567890123456799')
  await expectToast('顾客账户余额不足')
  await scanPaymentCode(page, '134567890123456788')
  await paid(page)
  const payment = [expect.stringContaining('企业福利储值卡'), 50_000]
  expect(payments.map(({ body, amount }) => [body, amount])).toEqual([payment, payment])

  await press('返回收银台')
  await press('提交开单')
  await chooseCardBuyer(page)
  await takeOffSale('企业福利储值卡')
  await payBy(page, '现金')
  await expectToast('该卡已失效')
  await expect(offer).toHaveCount(0)
  await payBy(page, '现金')
  await expectToast('请选择会员卡')
  expect(payments).toHaveLength(2)
})

test('remembers the selected card of each type, and selects none if another type has fewer cards', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('salon'),
  })
  await userActions(page).tab('开卡')
  const radio = (name: string) => topPage(page).getByRole('radio', { name })
  await radio('周期卡').click()
  await radio('护理年卡').click()
  await radio('次卡').click()
  await expect(radio('剪发10次卡')).not.toBeChecked()
  await userActions(page).press('提交开单')
  await userActions(page).expectToast('请选择会员卡')
  await radio('周期卡').click()
  await expect(radio('护理年卡')).toBeChecked()
})

test('asks the user if the price of a card has changed, or if the discount may be missing', async () => {
  const page = await openCounter('开卡')
  const { press, answer, expectToast } = userActions(page)
  await press('提交开单')
  await chooseCardBuyer(page)
  const discount = page.getByRole('textbox', { name: '优惠金额：' })
  await discount.fill('50')
  await payBy(page, '现金')
  await answer('收款金额：￥450', '取消')
  const changeReply = (address: string, change: (text: string) => string) =>
    page.route(address, async (route) => {
      const reply = await route.fetch()
      await route.fulfill({ response: reply, body: change(await reply.text()) })
    })
  await changeReply('**/user/buy', (text) => text.replace('"paymentPrice":440', '"paymentPrice":null'))
  await discount.fill('60')
  await payBy(page, '现金')
  await answer('收款金额：￥500', '取消')

  // The app loads the cards again after a refused payment, with the new price of a colleague.
  await changeReply('**/card/listPage*', (text) => text.replace('"price":500,', '"price":3000,'))
  const busy = { json: { code: 1, msg: '系统繁忙' } }
  await page.route('**/user/buy', (route) => route.fulfill(busy), { times: 1 })
  await discount.fill('70')
  await payBy(page, '现金')
  await expectToast('系统繁忙')
  await expect(topPage(page).getByRole('radio', { name: '￥3000' })).not.toBeChecked()
  await payBy(page, '现金')
  await expectToast('请选择会员卡')

  await topPage(page).getByRole('radio', { name: '￥3000' }).click()
  await press('提交开单')
  await choose(page, '手机号', '13812764594', '阿依古丽·买买提')
  await expectToast('优惠金额已清空')
  await expect(discount).toHaveValue('')
})

test('charges the selected recharge amount, even if the phone number is corrected or the offers change', async () => {
  const page = await openCounter('开卡')
  const { press, expectToast } = userActions(page)
  const recharges = sentTo(page, '/user/recharge')
  const offer = (name: string) => topPage(page).getByRole('radio', { name })
  await topPage(page).getByRole('radio', { name: '续卡' }).click()
  await choose(page, '充值账户', '13812345678', '欧阳晓梅')
  await offer('￥1000').click()
  // This customer has another type of card, whose offers have other ids.
  await choose(page, '充值账户', '13812555136', '陈思思')
  await expect(offer('￥1000')).toBeChecked()

  await press('提交开单')
  await page.route('**/user/recharge', (route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } }), {
    times: 1,
  })
  await page.route('**/investOption/card/page*', async (route) => {
    const { data, ...reply } = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, data: { ...data, records: data.records.slice(0, 3) } } })
  })
  await payBy(page, '现金')
  await expectToast('系统繁忙')
  await expect(offer('￥1000')).toHaveCount(0)
  await payBy(page, '现金')
  await expectToast('请选择充值金额')
  expect(recharges).toMatchObject([{ amount: 1000 }])
})

test('sells a card only once if the response to the payment gets lost and the user changes the form', async () => {
  const page = await openCounter('开卡', lostAnswerError)
  const { press, answer, expectToast } = userActions(page)
  const orders = sentTo(page, '/user/buy')
  await press('提交开单')
  await chooseCardBuyer(page)
  let isCut = true
  await page.route('**/doQuery/*', (route) => (isCut ? route.abort() : route.continue()))
  await loseNextAnswer(page, '**/doGo')
  await payBy(page, '现金')
  await expectToast('正在核对是否已收款')
  await page.getByRole('textbox', { name: '备注' }).fill('生日')
  await payBy(page, '现金')
  await answer('没有收到答复，可能已经办好了')
  isCut = false
  await expectToast('上一单支付成功')
  expect(orders).toHaveLength(1)
})

test('opens the success page after the payment for a new card, even if the data for recharging arrives late', async () => {
  const page = await openCounter('开卡')
  const cards = '**/rechargecard/user/info/*'
  await page.route(cards, async (route) => {
    await page.getByText('等待顾客付款').waitFor()
    await route.continue()
  })
  await userActions(page).press('提交开单')
  await chooseCardBuyer(page)
  const late = page.waitForResponse(cards)
  await payBy(page, '扫付款码')
  await scanPaymentCode(page, '134567890123456700')
  await late
  const orderNo = /\d{19}/.exec((await page.getByRole('dialog', { name: '确认是否收款' }).textContent())!)![0]
  await page.request.post(`${inject('app')}/sandbox/customer/${orderNo}`, { form: { answer: 'pay' } })
  await paid(page)
})

test('registers a customer at the counter, sells and recharges a card, and accepts the card for a payment', async () => {
  const page = await openCounter('开卡')
  const payments = sentTo(page, '/doGo')
  const again = async (tab: string) => {
    await paid(page)
    await topPage(page).getByRole('button', { name: '返回收银台' }).click()
    await topPage(page).getByRole('tab', { name: tab }).click()
  }
  // The second tap of the double tap hits a payment method that has just appeared. This tap must not start a payment.
  const submit = () => topPage(page).getByRole('button', { name: '提交开单' }).dblclick()
  const number = '13911112222'

  await topPage(page).getByRole('radio', { name: '充1000送120' }).click()
  await submit()
  await numberField(page, '手机号').fill(number)
  await page.getByText('该手机号尚未注册账号，是否继续使用').waitFor()
  await page.getByRole('alertdialog').getByRole('button', { name: '继续使用' }).click()
  await page.getByText('本店会员').filter({ visible: true }).waitFor()
  await payBy(page, '现金')
  await expect(page.getByRole('alert').first()).toHaveText('请输入姓名')
  await page.getByRole('textbox', { name: '姓名' }).fill('沈小满')
  await page.getByRole('button', { name: /^生日/ }).click()
  await userActions(page).turnWheels()
  await page.getByRole('textbox', { name: '优惠金额：' }).fill('2000')
  await payBy(page, '现金')
  await expect(page.getByText('优惠金额不能大于订单支付金额！')).toBeVisible()
  await page.getByRole('textbox', { name: '优惠金额：' }).fill('0.5')
  await payBy(page, '现金')
  await page.getByText('收款金额：￥999.5').waitFor()
  await page.getByRole('alertdialog').getByRole('button', { name: '收款' }).click()

  await again('开卡')
  await submit()
  const name = page.getByRole('textbox', { name: '姓名' })
  await expect(name).toHaveValue('')
  await chooseCardBuyer(page)
  await expect(page.getByRole('button', { name: /^生日/ })).toContainText(/\d{4}-\d\d-\d\d/)
  await numberField(page, '手机号').fill(number)
  await page.getByText('本店会员').filter({ visible: true }).waitFor()
  await expect(name).toHaveValue('沈小满')
  await page.getByRole('button', { name: '关闭' }).click()
  await topPage(page).getByRole('radio', { name: '续卡' }).click()
  await choose(page, '充值账户', '13812345678', '欧阳晓梅')
  await numberField(page, '充值账户').fill(number)
  await topPage(page).getByRole('radio', { name: '￥300' }).click()
  await submit()
  await payBy(page, '现金')

  await again('快速收银')
  await numberField(page, '会员').fill(number)
  await page.getByText('本店会员').filter({ visible: true }).waitFor()
  await expect(topPage(page).getByRole('button', { name: /^充值卡 / })).toContainText(
    '鲜果储值卡 充1000送120（余额 1420）',
  )
  await topPage(page).getByRole('textbox', { name: '收款金额' }).fill('1420')
  await payBy(page, '充值卡')
  await paid(page)

  const body = '鲜果储值卡 充1000送120'
  expect(payments).toMatchObject([
    { amount: 999.5, body, scene: 'RECHARGEABLE' },
    { amount: 300, body, scene: 'RECHARGE_CARD_RECHARGE', investOptionId: expect.any(String) },
    { amount: '1420', scene: 'ORDER', relationId: expect.any(String) },
  ])
})
