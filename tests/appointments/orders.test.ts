/*
 * Follows appointments from the booking by a customer to the end of the service, as seen by shops,
 * technicians and an administrator. A typical test opens a signed-in but empty page with `begin`,
 * prepares the answers of the back end, loads the list and remembers the number of the first
 * appointment to find its row again in other tabs. Besides the visible result, many tests check
 * the request that was sent. Some open a second page to act on a state that has changed meanwhile.
 */
import type { Page } from 'playwright-core'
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

const list = `${inject('app')}/#/adminPackage/pages/appointmentList/index`

/** Changes the tenant's settings so that technicians start and end services in the app. */
const serve = (page: Page) =>
  page.route('**/upms/sysconfig/obj/value?key=appointment', async (route) => {
    // Takes the real answer and replaces just `modes`, so the tenant's other settings stay as they
    // are. The route affects later requests only, so it has to be set before the page loads or
    // reloads its settings.
    const { data, ...reply } = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, data: { ...data, modes: ['share', 'normal'] } } })
  })

/**
 * The page starts blank so that a test can add its routes before the app sends its first request.
 */
async function begin(username: string) {
  const stored = await loginStorageOf(username)
  const page = await openApp('about:blank', { stored, expected: lostAnswerError })
  const actions = userActions(page)
  return {
    ...actions,
    user: JSON.parse(stored.CLOUD_USER_KEY!),
    /**
     * Returns the number of the first appointment in the list, and a locator for its row. The locator also finds the row in other
     * tabs.
     */
    async first() {
      const shown = actions.rows.filter({ hasText: /\d{19}/ }).first()
      // The number is kept as text, because 19 digits are more than a JavaScript number can hold
      // exactly. The row is then found by this number and not by its position, as the first place
      // goes to another appointment once this one leaves the list. The list must contain an
      // appointment, or reading the text times out.
      const number = /\d{19}/.exec((await shown.textContent())!)![0]
      return { number, row: actions.rows.filter({ hasText: number }) }
    },
  }
}

/**
 * The fields that record who handled an appointment, for which shop and when. The time is checked
 * by its form alone, and a month or hour may have one digit or two.
 */
const writeOff = (user: { id: string; nickName: string; shopId: string }) => ({
  write_off_user_id: user.id,
  write_off_user_name: user.nickName,
  write_off_shop_id: user.shopId,
  write_off_time: expect.stringMatching(/^\d{4}(-\d{1,2}){2} \d{1,2}(:\d{1,2}){2}$/),
})

test('lets the shop accept an appointment that a customer has booked', async () => {
  const customer = await openApp(`${inject('app')}/sandbox/customer`)
  const form = customer.locator('form', { hasText: '预约 周子涵' })
  const times = form.locator('[name=time]')
  const time = (await times.locator('option').last().textContent())!
  await times.selectOption(time)
  await form.getByPlaceholder('备注').fill('想坐靠窗的位置')
  await form.getByRole('button', { name: '预约' }).click()

  const { page, rows, tab, expectToast } = await begin('salon')
  await page.goto(list)
  await tab('待接单')
  // The remark identifies the new booking among the rows, since the customer page gives the test
  // no number.
  const booked = rows.filter({ hasText: '想坐靠窗的位置' })
  await expect(booked).toContainText(time.slice(0, 11))
  await booked.getByRole('button', { name: '接单' }).click()
  await expectToast('操作成功')
  await expect(booked).toHaveCount(0)
  await tab('待服务')
  await expect(booked).toHaveCount(1)
})

test('accepts an appointment, starts the service with a chosen worker and ends it', async () => {
  const { page, shown, user, first, tab, press, back, pick, sent, expectToast } = await begin('salon')
  await serve(page)
  await page.goto(list)
  const { number, row } = await first()
  await row.getByRole('button', { name: '接单' }).click()
  await expectToast('操作成功')
  await expect(row).toHaveCount(0)

  await tab('待服务')
  await expect(row).toContainText('预约主体：周子涵')
  await row.getByRole('button', { name: '开始服务' }).click()
  const confirm = page.getByRole('dialog').getByRole('button', { name: '开始服务' })
  // Nobody is chosen yet, so this tap must be refused. The dialog stays open, and the same button
  // is used again after the choice.
  await confirm.click()
  await expectToast('请先选择店员')
  await page.getByRole('button', { name: /^店员/ }).click()
  await pick('陈思思')
  await confirm.click()
  await expectToast('核销成功')
  await expect(row).toHaveCount(0)

  await tab('服务中')
  // The row named the booked technician before the start and now names the worker chosen in the
  // dialog.
  await expect(row).toContainText('预约主体：陈思思')
  await row.getByRole('button', { name: '结束服务' }).click()
  // Listening has to start before the tap that sends the request. The promise is awaited
  // afterwards.
  const record = sent('Appoint.updateAppointOrder')
  await press('结束服务')
  expect(await record).toMatchObject({
    shop_id: user.shopId,
    id: user.id,
    user_id: user.id,
    params: { order_id: number, status: '4', ...writeOff(user) },
  })
  await expect(shown.getByText('已完成')).toBeVisible()
  await expect(shown.getByRole('button', { name: '结束服务' })).toBeHidden()
  await back()
  await expect(row).toHaveCount(0)
  await tab('已完成')
  await expect(row).toHaveCount(1)
})

test('starts the service of an appointment for the booked shop, even if another shop is selected', async () => {
  const shop = await begin('salon')
  await shop.page.goto(`${list}?status=2`)
  const { number } = await shop.first()
  const address = `${inject('app')}/#/businessPackage/pages/appoint/appointOrderDetail?order_id=${number}`
  const admin = await loginStorageOf('admin')
  // The spread comes first, so the shop with id 1 replaces the one in the administrator's login.
  // The request must still carry the shop of the appointment.
  const { press, sent } = userActions(await openApp(address, { stored: { ...admin, shopId: '{"id":"1"}' } }))
  const [record] = await Promise.all([sent('Appoint.updateAppointOrder'), press('开始服务')])
  expect(record).toMatchObject({
    shop_id: shop.user.shopId,
    params: {
      order_id: number,
      status: '3',
      ...writeOff({ ...JSON.parse(admin.CLOUD_USER_KEY!), shopId: shop.user.shopId }),
    },
  })
})

test('lets technicians accept, start and end their own appointments', async () => {
  const { page, shown, rows, user, first, tab, press, back, sent, expectToast } = await begin('clerk')
  await page.goto(`${list}?status=1`)
  const { number, row } = await first()
  // Counts the rows that lack the technician's name. `first` has already waited for a row, so the
  // 0 can't come from a list that is still loading.
  await expect(rows.filter({ hasNotText: `预约主体：${user.nickName}` })).toHaveCount(0)
  const record = sent('Appoint.updateAppointOrder')
  await row.getByRole('button', { name: '接单' }).click()
  // `toEqual` refuses additional fields, so a technician's request must not contain the write-off
  // fields that a shop sends. The status is a number here, but text when a service starts or ends.
  expect((await record).params).toEqual({ order_id: number, staff_id: user.id, status: 2 })
  await expectToast('操作成功')

  // The changed settings come only now, after the accepting step, and need the reload to reach the
  // page.
  await serve(page)
  await page.reload()
  await tab('待服务')
  await row.getByRole('button', { name: '开始服务' }).click()
  const question = page.getByRole('alertdialog').filter({ hasText: /，\d\d-.+:00\s+确定开始‘.+’的服务？/ })
  await question.getByRole('button', { name: '开始服务' }).click()
  await expectToast('核销成功')
  await tab('服务中')
  await row.getByRole('button', { name: '结束服务' }).click()
  await expect(shown.getByText('服务中')).toBeVisible()
  // The shop opens the same appointment while the service is running. Its page then keeps this
  // state although the technician ends the service.
  const shop = userActions(await openApp(page.url(), { stored: await loginStorageOf('salon') }))
  await expect(shop.shown.getByText('服务中')).toBeVisible()
  await press('结束服务')
  await expect(shown.getByText('已完成')).toBeVisible()
  await back()
  await expect(row).toHaveCount(0)

  // The shop's button is outdated by now. The tap must bring a message and then the true state,
  // not a second end of the service.
  await shop.press('结束服务')
  await shop.page.getByText('预约单状态已变更，请刷新后重试').waitFor()
  await expect(shop.shown.getByText('已完成')).toBeVisible()
})

test('refuses to accept an appointment that was already rejected on another phone', async () => {
  const { page, user, first, sent, expectToast } = await begin('salon')
  await page.goto(list)
  const { number, row } = await first()
  const other = userActions(await openApp(list, { stored: await loginStorageOf('salon') }))
  const late = other.rows.filter({ hasText: number })
  // The other phone must have loaded the row before the rejection below, or it would never show
  // the outdated button.
  await late.waitFor()

  const record = sent('Appoint.updateAppointOrder')
  await row.getByRole('button', { name: '拒绝订单' }).click()
  expect(await record).toMatchObject({
    shop_id: user.shopId,
    id: user.id,
    params: { order_id: number, status: 5, ...writeOff(user) },
  })
  await expectToast('操作成功')
  await expect(row).toHaveCount(0)

  await late.getByRole('button', { name: '接单' }).click()
  await other.page.getByText('预约单状态已变更，请刷新后重试').waitFor()
  await other.tab('已取消')
  await expect(late).toContainText('已取消')
})

test('assigns one appointment to a colleague and offers another one to all technicians', async () => {
  const { page, shown, first, tab, press, expectToast, answer } = await begin('salon')
  await page.goto(list)
  const handed = await first()
  await handed.row.getByRole('button', { name: '指派' }).click()
  await page.getByRole('button', { name: '指派给店员' }).click()
  await press('请选择')
  await expectToast('请选择店员')
  const search = page.getByPlaceholder('输入姓名/工号')
  await search.fill('陈')
  await press('搜索')
  const people = page.getByRole('radio')
  await expect(people).toHaveCount(1)
  await people.click()
  // A blank search text brings the other technicians back. The choice made in the filtered list
  // must survive this.
  await search.fill(' ')
  await expect(people.nth(1)).toBeVisible()
  await expect(page.getByRole('radio', { checked: true })).toContainText('陈思思')
  // The response to the assignment gets lost, and the page must report success all the same. The
  // colleague's name in the last step shows that the assignment was carried out.
  await loseNextAnswer(page, /changeOrderAppoint/)
  await press('确定移交给陈思思')
  await expectToast('操作成功')
  const unassigned = shown.getByRole('tab', { name: '待指派', selected: true })
  await unassigned.waitFor()
  await expect(handed.row).toHaveCount(0)

  const offered = await first()
  await offered.row.getByRole('button', { name: '指派' }).click()
  await page.getByRole('button', { name: '指派给抢单大厅 (所有技师可抢)' }).click()
  // The wait for the toast starts together with the answer, because the app moves on to another
  // page, which shows a toast of its own.
  await Promise.all([expectToast('操作成功'), answer('确认转到抢单大厅?')])
  await page.waitForURL(/OrderGrabbingHall/)
  // The job hall page tries to locate the phone, which isn't allowed here. The toast about it appears after the success toast.
  await expectToast('访问位置被拒绝')
  await page.goBack()
  await unassigned.waitFor()
  await expect(offered.row).toHaveCount(0)
  await tab('待服务')
  await expect(handed.row).toContainText('预约主体：陈思思')
})
