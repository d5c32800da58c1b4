/*
 * Checks the page on which an order is accepted, assigned, refused or given a price, from the view
 * of several accounts. Tests open it through a direct address or from a list, choose a starting
 * point with setOut or let the phone find it, and then compare requests, toasts and the page shown
 * afterwards. Where two people compete for an order, each has a page of their own, and the tests
 * depend on the order in which these pages load and act: a page opened earlier keeps showing the
 * old state until the server refuses its command.
 */
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import {
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import type { StartOptions } from '../browser'
import { waitForWorkerRecord } from '../onboarding/admission'

setUpTestBrowser()

/** Generates the ids of the sample orders. The first order waits for a worker, the second one for a price offer. */
const orderId = sampleIdGenerator('workorder')
/**
 * The generator tells the orders apart only by the order of the calls, so these two must not be
 * swapped.
 */
const [open, unpriced] = [orderId(), orderId()]
/**
 * more is appended to the query as it stands and must bring its own "&", as in '&isOfferMode=1'.
 */
const pageAddress = (id: string, more = '') =>
  `${inject('app')}/#/workOrderPackage/pages/orderReceiving/orderReceiving?id=${id}${more}`

/** Opens the app as a worker, and then a page as if the app had opened it. */
async function openAsWorker(address: string, options: StartOptions = {}) {
  const stored = await loginStorageOf('worker')
  // options comes last here, so a stored in it would replace the login completely, unlike in
  // openOrders, which merges the two.
  const page = await openApp(inject('app'), { stored, isOpenedByApp: true, ...options })
  await waitForWorkerRecord(page)
  // The address differs from the open page only after the "#", and going there directly wouldn't
  // load the app again. The blank page in between forces a fresh start.
  await page.goto('about:blank')
  await page.goto(address)
  return page
}

/** Selects a place from the search results as the worker's starting point. */
async function setOut({ page, shown }: ReturnType<typeof userActions>) {
  await shown.getByRole('button', { name: '定位信息' }).click()
  const places = page.getByRole('dialog', { name: '选择地点' })
  await places.getByRole('textbox').fill('吴中商城')
  await places.getByText('东吴北路31号').click()
}

test('requires a shop to select a worker before assigning an order', async () => {
  const actions = userActions(
    await openApp(pageAddress(open), { stored: await loginStorageOf('owner'), isOpenedByApp: true }),
  )
  const { page, shown, press, field, pick, sent, expectToast } = actions
  await shown.getByText('“空调不制冷检修”，欧阳晓梅').waitFor()
  // The form checks the starting point first and the worker second, so the two toasts appear in
  // this order.
  await press('出发接单')
  await expectToast('请选择位置信息')
  await setOut(actions)
  await expect(field('详细地址')).toHaveValue(/东吴北路31号$/)
  await press('出发接单')
  await expectToast('请选择师傅')

  await Promise.all([
    sent('OrderMatching.worker_WorkerList'),
    shown.getByRole('group', { name: '指派师傅' }).getByRole('button').click(),
  ])
  const workers = page.getByRole('dialog', { name: '请选择师傅' })
  await expect(workers.getByText('石磊')).toBeVisible()
  // Listens before the text is entered. The search runs on the server, so the request must contain
  // the field and the text, and the list must then lose the worker who doesn't match.
  const searching = sent('OrderMatching.worker_WorkerList')
  await workers.getByRole('textbox').fill('周')
  expect(await searching).toMatchObject({ field_name: 'name', field_value: '周' })
  await expect(workers.getByText('石磊')).toBeHidden()
  await pick('周立新')

  const assigning = sent('Assign')
  await press('出发接单')
  // toEqual allows no additional fields. The shop must be the owner's own, so its id is taken from
  // the same login data that the app has received.
  expect(await assigning).toEqual({
    cmd: 'Assign',
    id: open,
    address: '江苏省苏州市吴中区东吴北路31号',
    worker_id: expect.stringMatching(/^\d{19}$/),
    assign_shop_id: JSON.parse((await loginStorageOf('owner')).CLOUD_USER_KEY!).shopId,
    coordinate: expect.stringMatching(/^120\.\d+,31\.\d+$/),
    user_id: expect.any(String),
  })
  await expectToast('操作成功')
  await shown.getByRole('heading', { name: '我的待办' }).waitFor()
})

test('shows a shop without workers the invitation code for new workers', async () => {
  const { page, shown } = userActions(
    await openApp(pageAddress(open), { stored: await loginStorageOf('principal'), isOpenedByApp: true }),
  )
  await shown.getByRole('group', { name: '指派师傅' }).getByRole('button').click()
  const workers = page.getByRole('dialog', { name: '请选择师傅' })
  await expect(workers).toContainText('暂无师傅')
  await workers.getByRole('button', { name: '去添加' }).click()
  await expect(shown).toContainText('师傅在登录页点“申请师傅”，填写此邀请码')
  // Only workers have a list of the people who have joined with their code.
  await expect(shown.getByRole('heading', { name: '我的邀请记录' })).toHaveCount(0)
})

test('shows an error if a worker accepts an order that a colleague has just rejected', async () => {
  const clerk = userActions(
    await openApp(pageAddress(open), { stored: await loginStorageOf('clerk'), isOpenedByApp: true }),
  )
  const page = await openAsWorker(pageAddress(open))
  const actions = userActions(page)
  await setOut(actions)

  const refusing = clerk.sent('CancelWork')
  await clerk.press('拒绝该单')
  // Refusing needs no starting point: the address is empty, and the coordinate is just the comma
  // between two missing numbers.
  expect(await refusing).toMatchObject({ id: open, address: '', coordinate: ',' })
  await clerk.expectToast('操作成功')

  // The worker's page was loaded before the refusal and still offers the button, so it is the
  // server that has to reject the command. The starting point must survive this.
  await actions.press('出发接单')
  await actions.expectToast('不能进行此操作')
  await expect(actions.field('详细地址')).toHaveValue(/东吴北路31号$/)
})

test('refuses to confirm or decline an order that now belongs to a colleague', async () => {
  const list = `${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`
  const openList = async (username: string, address = list) => {
    const page = await openApp(address, { stored: await loginStorageOf(username) })
    await page.context().grantPermissions(['geolocation'])
    await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
    return userActions(page)
  }
  const openFirst = async ({ rows, shown }: ReturnType<typeof userActions>) => {
    await rows.getByRole('button', { name: '确认订单' }).first().click()
    await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' }).waitFor()
  }
  const worker = await openList('worker')
  await openFirst(worker)
  // The form's address contains the id of the order, which lets the other two pages find the same
  // row.
  const id = /id=(\d+)/.exec(worker.page.url())![1]!
  const otherPhone = await openList('worker')
  const refusal = otherPhone.rows.filter({ hasText: id }).getByRole('button', { name: '拒绝' })
  // The question stays open while a colleague takes over the order.
  await refusal.click()
  // The name occurs twice in the address, as folder and as page, so replaceAll is needed:
  // pages/workorderList/workorderList becomes pages/receivingHall/receivingHall.
  const clerk = await openList('clerk', list.replaceAll('workorderList', 'receivingHall'))
  const offered = clerk.rows.filter({ hasText: id })
  // The clerk first takes the order away from the worker and then accepts it, so it belongs to a
  // colleague when the two old pages act.
  await offered.getByRole('button', { name: '拒绝接单' }).click()
  await clerk.answer('是否确认拒绝')
  await offered.getByRole('button', { name: '我要接单' }).click()
  await setOut(clerk)
  await clerk.press('出发接单')
  await clerk.shown.getByRole('heading', { name: '工单列表' }).waitFor()
  // Answers the question that has been open since before the change. The app must notice the new
  // owner at this point and not rely on what the list showed.
  await otherPhone.answer('是否确认拒绝')
  await otherPhone.expectToast('工单已派给其他师傅')
  await openFirst(clerk)
  await clerk.press('确认订单')
  await clerk.expectToast('操作成功')

  // This form was opened before the clerk took over. By now the order is also confirmed, and the
  // worker must still be told that it belongs to somebody else, without leaving the form.
  await worker.press('确认订单')
  await worker.expectToast('工单已派给其他师傅')
  await worker.shown.getByRole('heading', { name: '确认订单' }).waitFor()
})

test('recognises that a work order was accepted although the response was lost', async () => {
  const page = await openApp(
    `${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList?status=2`,
    { stored: await loginStorageOf('worker'), expected: lostAnswerError, isOpenedByApp: true },
  )
  const actions = userActions(page)
  const order = actions.rows.filter({ hasText: '待接单' }).first()
  const number = /工单编号：(\d+)/.exec((await order.textContent())!)![1]!
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  await order.getByRole('button', { name: '接单', exact: true }).click()
  // Simulates that the phone has closed the app to free memory.
  await page.reload()
  // Keeps the address of the form, because the app goes to the order list after success and the
  // test has to come back here.
  const taking = page.url()
  // The app must find the worker's position without any input.
  const place = actions.shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' })
  await place.waitFor()
  await loseNextAnswer(page, '**/work/router/rest')
  await actions.press('出发接单')
  await actions.expectToast('操作成功')
  await expect(actions.shown.getByRole('tab', { selected: true })).toHaveText('服务中')
  // The answer never reached the app, so the order's new stage in the list proves that the
  // acceptance was recognised.
  await expect(actions.rows.filter({ hasText: number })).toContainText('待确认')

  // Simulates that the app was closed before the response arrived. Accepting the order again must also succeed.
  await page.goto('about:blank')
  await page.goto(taking)
  await place.waitFor()
  await actions.press('出发接单')
  await actions.expectToast('操作成功')
})

test("sends a worker's price offer, which the customer accepts and pays", async () => {
  const page = await openAsWorker(pageAddress(unpriced, '&isOfferMode=1'))
  const { press, fill, expectToast, shown } = userActions(page)
  await press('提交报价')
  await expectToast('请输入报价金额')
  // An offer of 0 must be refused with the same message as an empty field.
  await fill({ 报价金额: '0' })
  await press('提交报价')
  await expectToast('请输入报价金额')
  await fill({ 报价金额: '180', '服务说明(选填)': '含配件，当天上门' })
  await press('提交报价')
  await expectToast('操作成功')
  await shown.getByRole('heading', { name: '我的待办' }).waitFor()

  // The customer sees the offer on a page of the sandbox, which opens without any stored login.
  // After the payment the offer must disappear from it.
  const customer = await openApp(`${inject('app')}/sandbox/customer`)
  const offer = customer.locator('form', { hasText: '林秀英报价 ￥180' })
  await expect(offer).toContainText('含配件，当天上门')
  await offer.getByRole('button', { name: '接受并付款' }).click()
  await expect(offer).toHaveCount(0)
})

test('shows workers their own certificates before they accept a repair order', async () => {
  const settings = { isShow: false }
  const page = await openAsWorker(pageAddress(open), { settings })
  const { shown, press } = userActions(page)
  await shown.getByRole('button', { name: '保险单 1' }).waitFor()
  await press('前往更新职业证件')
  await shown.getByRole('heading', { name: '个人资料' }).waitFor()

  const stored = await loginStorageOf('driver')
  // Opens the same order with a different account, which must get an error instead of the
  // certificates.
  const stranger = await openApp(pageAddress(open), { settings, stored, isOpenedByApp: true })
  await userActions(stranger).expectToast('获取资料失败')
})
