/*
 * Plays through the life of a rental order from both sides: customers order, pay and ask for a
 * return on a simulated phone, and the owner ships goods or decides on returns in the app.
 * openCustomerPhone and openOrders supply the two sides, and because they share one back end, a
 * customer's action has to finish before the owner's page is expected to show it. Several tests
 * lose answers or ship from two sessions at once, to check that nothing is sent twice and that the
 * user learns what happened.
 */
import { inject, test } from 'vitest'
import { defaultSettings } from '../../sandbox/settings.ts'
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
import type { StartOptions } from '../browser'
import { waitForWorkerRecord } from '../onboarding/admission'

setUpTestBrowser()

const list = 'businessPackage/pages/leaseGoods/orderList/list'
const tenant = String(defaultSettings().tenant_id)

/**
 * The login is spread last, so the start options can change the settings or the expected errors
 * but not the user.
 */
async function openOrders(query = '', start: StartOptions = {}) {
  const stored = await loginStorageOf('owner')
  const page = await openApp(`${inject('app')}/#/${list}${query}`, {
    expected: lostAnswerError,
    ...start,
    stored,
  })
  // Takes the first match on the page that topPage selects, since several orders can be for the
  // same goods.
  const row = (text: string) => topPage(page).locator('.list > li').filter({ hasText: text }).first()
  return { ...userActions(page), row }
}

/**
 * Returns a function that performs a customer's action for the given goods, e.g. a payment. Uses the simulated customer phone.
 */
async function openCustomerPhone() {
  const page = await openApp(`${inject('app')}/sandbox/customer`)
  return async (about: string, action: string, entered: Record<string, string> = {}) => {
    // Loads the current state first, because the owner may have changed the order since the last
    // action.
    await page.reload()
    const button = page.getByRole('button', { name: action })
    // Goods can have several forms, so the form must contain the text as well as the wanted
    // button. Of several matches the last one is used.
    const form = page.locator('form', { hasText: about }).filter({ has: button }).last()
    for (const [name, text] of Object.entries(entered)) {
      const field = form.locator(`[name="${name}"]`)
      // Lists and text fields are filled in differently, so the kind of field is looked up first.
      // The count doesn't wait, which is fine because the page has already loaded.
      if (await form.locator(`select[name="${name}"]`).count()) await field.selectOption(text)
      else await field.fill(text)
    }
    // Sending the form loads a new page. Waiting for that load means the action is complete when
    // the function returns.
    await Promise.all([page.waitForEvent('load'), form.getByRole('button', { name: action }).click()])
  }
}

const cabinet = '双门冷藏展示柜 800L'

test('ships rented goods only once, even if the response is lost', async () => {
  const doAsCustomer = await openCustomerPhone()
  // Two weeks at 420 make 840, and with the deposit of 1500 the order comes to the 2340 expected
  // below.
  await doAsCustomer(cabinet, '下单租赁', { offer: '包周 420元', quantity: '2' })
  await doAsCustomer(cabinet, '支付租金和押金')

  // Opened after the payment, so the new order is already in the list and stands first.
  const { page, row, rows, press, fill, expectToast, sent, answer, pick, tab } =
    await openOrders('?status=20')
  const order = rows.first()
  await expect(order).toContainText(`${cabinet}×1总金额：￥2340.00`)
  await order.getByRole('button', { name: '发货' }).click()
  const sheet = page.getByRole('dialog', { name: '发货' })
  // Matches the beginning of the name, because the label of a row can be followed by further text
  // such as the chosen value.
  const tap = (name: string) => sheet.getByRole('button', { name: new RegExp(`^${name}`) }).click()
  // Tries to ship too early on purpose. The same is done again below once an installer is
  // required.
  await tap('确认发货')
  await expectToast('请选择物流公司')
  await tap('物流公司')
  await pick('顺丰')
  await sheet.getByRole('textbox', { name: '物流单号' }).fill('SF1008612345')
  await sheet.getByRole('radio', { name: '指定设备，该设备将会绑定给客户' }).click()

  // The device is added in a second dialog on top of the first, and the shipment entered so far
  // has to survive it.
  await tap('没有设备？立即添加')
  const adding = page.getByRole('dialog', { name: '添加设备' })
  await adding.getByRole('textbox', { name: '设备编号：' }).fill('LC-0001')
  await adding.getByRole('textbox', { name: '设备名称：' }).fill('新温控器')
  await adding.getByRole('button', { name: '确认添加' }).click()
  await expectToast('添加成功')
  // The new device is ticked first but comes second in the request, so the order of the taps isn't
  // the order of device_sn.
  for (const name of ['新温控器', '榨汁机控制盒1号']) await sheet.getByRole('checkbox', { name }).click()

  // Ticking this makes the installer a required field, as the next attempt shows.
  await sheet.getByText('是否需要安装师傅').click()
  await tap('确认发货')
  await expectToast('请选择安装师傅')
  await tap('安装师傅')
  await pick('林秀英')

  // Collects each shipping request from here on. Requests without a body are skipped by the
  // optional call. The number at the end proves that the app didn't send the shipment again after
  // losing the answer.
  const shipments: unknown[] = []
  page.on('request', (one) => one.postData()?.includes('rent.orderShipped') && shipments.push(one))
  await loseNextAnswer(page, '**/php/router/admin')
  // Both waits start before the tap, because the order for the installer follows the shipment
  // without another tap.
  const [shipping, installing] = [sent('rent.orderShipped'), sent('OrderMatching.order_PayOrder')]
  await tap('确认发货')
  // The order id is taken out because it isn't known beforehand. It then serves to find the order
  // again.
  const { order_id, ...shipment } = await shipping
  expect(shipment).toEqual({
    user_id: expect.any(String),
    logistics_company: '顺丰速运',
    logistics_no: 'SF1008612345',
    device_type: '',
    device_sn: 'IOT86420137,LC-0001',
    need_worker: true,
    worker_id: expect.stringMatching(/^\d{19}$/),
    need_bind: false,
    seller_note: '',
    car_number: '',
    shpping_phone_mob: '',
    worker_name: '',
  })
  // The installation is still requested although the answer to the shipment was lost, and it
  // refers to the same order.
  expect(await installing).toMatchObject({ app_type: 'RENT', admin: 1, fault_apply_id: order_id })
  // The order doesn't contain the waybill number, and a colleague could have shipped it.
  await answer('该订单已发货。没有收到答复，请核对是不是您提交的')
  await sheet.waitFor({ state: 'hidden' })
  // The list must have been refreshed too: a shipped order no longer belongs among those waiting
  // for shipment.
  await expect(rows.filter({ hasText: order_id })).toHaveCount(0)
  expect(shipments).toHaveLength(1)
  await tab('待收货')
  await fill({ 输入订单号搜索: order_id })
  await press('搜索')
  await expect(rows).toHaveCount(1)
  await expect(row(cabinet)).toContainText('已发货')

  const worker = userActions(await openApp(inject('app'), { stored: await loginStorageOf('worker') }))
  // The installer's own record has to be there before the list of work orders is opened.
  await waitForWorkerRecord(worker.page)
  await worker.page.goto(`${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`)
  await expect(worker.rows.filter({ hasText: `安装${cabinet}` })).toContainText('待确认')
})

test('ships rented goods even if assigning the installer fails, and shows the error', async () => {
  const { page, row, rows, expectToast, pick } = await openOrders('?status=20')
  // Counting doesn't wait for the list, so the test waits for a row first. Otherwise the count
  // could be 0.
  await row(cabinet).waitFor()
  const count = await rows.count()
  await row(cabinet).getByRole('button', { name: '发货' }).click()
  const sheet = page.getByRole('dialog', { name: '发货' })
  const tap = (name: string) => sheet.getByRole('button', { name: new RegExp(`^${name}`) }).click()
  await sheet.getByText('是否需要安装师傅').click()
  for (const name of ['物流公司', '设备类型', '安装师傅']) {
    await tap(name)
    // Called without a text because it doesn't matter here which option is chosen.
    await pick()
  }
  await sheet.getByRole('textbox', { name: '物流单号' }).fill('SF1008612345')
  // Several actions share this address, so the body decides: the installer's order is refused, and
  // the rest goes on to the back end.
  await page.route('**/work/router/rest', (route) =>
    route.request().postData()!.includes('order_PayOrder')
      ? route.fulfill({ json: { code: 1, msg: '该师傅已停止接单' } })
      : route.continue(),
  )
  // The success message is awaited while the tap is still running, because the error follows it
  // closely and could replace it.
  await Promise.all([expectToast('操作成功'), tap('确认发货')])
  await expectToast('安装师傅：该师傅已停止接单')
  // The shipment itself went through, so the order leaves the list even though no installer was
  // assigned.
  await expect(rows).toHaveCount(count - 1)
})

test('lets the user deselect a device that a colleague has already shipped, and ship the rest', async () => {
  // Both sessions are opened before either ships anything, so each still offers the devices as
  // they were at the start.
  const [mine, theirs] = [await openOrders('?status=20'), await openOrders('?status=20')]
  // Fills in the sheet but leaves the confirmation to the caller. That way both shipments can be
  // prepared before the first one is sent.
  async function shipWith({ page, row, pick }: typeof mine, about: string, ...devices: string[]) {
    await row(about).getByRole('button', { name: '发货' }).click()
    const sheet = page.getByRole('dialog', { name: '发货' })
    await sheet.getByRole('button', { name: /^物流公司/ }).click()
    await pick()
    await sheet.getByRole('textbox', { name: '物流单号' }).fill('SF1008612345')
    await sheet.getByRole('radio', { name: '指定设备，该设备将会绑定给客户' }).click()
    for (const name of devices) await sheet.getByRole('checkbox', { name }).click()
    return { sheet, confirm: () => sheet.getByRole('button', { name: '确认发货' }).click() }
  }
  const table = await shipWith(mine, '户外折叠桌椅', '投影仪控制盒1号', '投影仪控制盒2号')
  // Selects a device that the first session has selected too. Whoever confirms first gets it.
  const fridge = await shipWith(theirs, cabinet, '投影仪控制盒1号')
  await fridge.confirm()
  await theirs.expectToast('操作成功')

  await table.confirm()
  // The refusal gives the number of the device, not its name, so the user has to be able to find
  // the checkbox by that number.
  await mine.expectToast('设备IOT86420211已在其他客户处')
  await table.sheet.getByRole('checkbox', { name: 'IOT86420211' }).click()
  const shipping = mine.sent('rent.orderShipped')
  await table.confirm()
  // Two devices were selected and one was deselected, so just the other number may be sent.
  expect(await shipping).toMatchObject({ device_sn: 'IOT86420359' })
  await mine.expectToast('操作成功')
})

test('offers the review of a return only after a tap on its notice, because a link could contain the return of another order', async () => {
  const doAsCustomer = await openCustomerPhone()
  const { page, shown, rows } = await openOrders()
  await doAsCustomer('高清投影仪', '申请退租', { reason: '活动结束' })
  await page.goto(`${inject('app')}/#/timPackage/pages/message/list?code=order`)
  await rows.filter({ hasText: '申请退租高清投影仪' }).first().click()
  const review = shown.getByRole('button', { name: '审核' })
  await expect(review).toBeVisible()
  // The address alone is kept. Passing through a blank page makes the app start anew, so whatever
  // it remembered from the tap on the notice is gone.
  const address = page.url()
  await page.goto('about:blank')
  await page.goto(address)
  // Waits for the explanation before checking that the button is missing, as a page still loading
  // has no button either.
  await expect(shown).toContainText('请从“消息”中的退租通知进入审核')
  await expect(review).toHaveCount(0)
})

test('approves a return of rented goods with a partial refund, and refuses another return with a reason', async () => {
  const doAsCustomer = await openCustomerPhone()
  const { page, shown, row, rows, press, sent, expectToast, answer } = await openOrders()
  const [projector, speaker] = ['高清投影仪', '移动音响']
  const sheet = page.getByRole('dialog', { name: '审核退租' })
  const field = (name: string) => sheet.getByRole('textbox', { name })
  const confirm = () => sheet.getByRole('button', { name: '确定' }).click()
  // Takes the first matching notice, since there can be several for the same goods.
  const notice = (about: string) => rows.filter({ hasText: `申请退租${about}` }).first()
  async function openReview(about: string) {
    // The request must be made before the messages are opened, or the notice wouldn't be in the
    // list yet.
    await doAsCustomer(about, '申请退租', { reason: '活动结束' })
    await page.goto(`${inject('app')}/#/timPackage/pages/message/list?code=order`)
    await notice(about).click()
    await press('审核')
  }

  await openReview(projector)
  // An empty rent is refused, but 0 is accepted as a deliberate amount.
  await confirm()
  await expectToast('请输入退租租金')
  await field('租金退回：').fill('0')
  // Exceeds the deposit paid, and the message names the limit of 2000. The amount used afterwards,
  // 1500.5, is a partial refund with a decimal.
  await field('押金退回：').fill('99999')
  await confirm()
  await expectToast('押金最多退2000元')
  await field('押金退回：').fill('1500.5')
  // The response and the following status request are lost, so the app can't tell whether the decision was saved. The next
  // attempt checks the order's status before sending the decision again.
  await loseNextAnswer(page, '**/php/router/service')
  await loseNextAnswer(page, '**/php/router/admin')
  // One wait is enough for the request, which does leave the browser although its answer is lost.
  const agreeing = sent('rent.OrderRefundCmd')
  await confirm()
  // The amounts are sent as the text that was typed, and approval is sent as status 20.
  expect(await agreeing).toEqual({
    ...{ cmd: 'check', id: expect.stringMatching(/^\d{19}$/), user_id: expect.any(String) },
    ...{ status: 20, cash_real: '0', deposit_real: '1500.5', memo: '' },
  })
  await answer('没有收到答复')
  await expect(shown).toContainText('押金已退还')
  // Confirms again with the sheet still filled in. The app now learns that the return has been
  // decided, and says so instead of reporting its own success.
  await confirm()
  await answer('该退租申请已审核。没有收到答复，请核对是不是您提交的')
  await notice(projector).click()
  // The heading shows that the order has loaded, so the missing button really means that there is
  // nothing left to review.
  await shown.getByRole('heading', { name: '设备信息' }).waitFor()
  await expect(shown.getByRole('button', { name: '审核' })).toHaveCount(0)
  await page.goto(`${inject('app')}/#/${list}`)
  await expect(row(projector)).toContainText('押金已退还')

  await openReview(speaker)
  await sheet.getByRole('radio', { name: '审核不通过' }).click()
  // A refusal needs a reason, so this attempt without one is stopped.
  await confirm()
  await expectToast('请输入拒绝原因')
  await field('拒绝原因：').fill('话筒尚未归还')
  const refusing = sent('rent.OrderRefundCmd')
  await confirm()
  // Refusing sends -1 and leaves both amounts empty, so the limits on refunds don't apply.
  expect(await refusing).toMatchObject({ status: -1, cash_real: '', deposit_real: '', memo: '话筒尚未归还' })
  await expectToast('审核完成')
  await page.goto(`${inject('app')}/#/${list}`)
  await expect(row(speaker)).toContainText('续租中')
  // Finds the customer's form by the reason for the refusal, which proves that the customer can
  // read it and can still extend the rental.
  await doAsCustomer('退租被拒绝：话筒尚未归还', '续租')
})

test('ships a vehicle with its licence plate and operator', async () => {
  // With the sandbox's tenant as the lease tenant, the sheet asks for a delivery company and a
  // licence plate instead of a waybill.
  const { page, row, expectToast, sent } = await openOrders('?status=20', {
    settings: { leaseTenantId: tenant },
  })
  const order = row('户外折叠桌椅')
  await order.getByRole('button', { name: '发货' }).click()
  const sheet = page.getByRole('dialog', { name: '发货' })
  const confirm = () => sheet.getByRole('button', { name: '确认发货' }).click()
  await confirm()
  await expectToast('请选择配送公司')
  const typed = {
    配送公司: '城南车队',
    配送车牌号: '苏E12345',
    配送联系电话: '13812345678',
    设备编号: '苏E67890',
    操作师傅: '老周',
    发货备注: '进场前联系',
  }
  for (const [name, text] of Object.entries(typed)) await sheet.getByRole('textbox', { name }).fill(text)

  // The vehicle's number is typed rather than picked from a list, so confirming also registers it
  // as a device. Both requests are awaited from before the tap.
  const registering = page.waitForRequest('**/qv/devices/add')
  const shipping = sent('rent.orderShipped')
  await confirm()
  expect((await registering).postDataJSON()).toEqual({ deviceId: '苏E67890', name: '-', productId: 58 })
  // The typed values go into their own fields, while the waybill number stays empty and no
  // installer is requested.
  expect(await shipping).toMatchObject({
    ...{ logistics_company: '城南车队', car_number: '苏E12345', shpping_phone_mob: '13812345678' },
    ...{ device_sn: '苏E67890', worker_name: '老周', seller_note: '进场前联系' },
    ...{ logistics_no: '', device_type: '', need_worker: false },
  })
  await expectToast('操作成功')
  await expect(order).toHaveCount(0)
})
