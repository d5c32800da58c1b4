/*
 * Checks the list of a worker's orders and the hall of open orders: tabs, sorting, filters, the
 * map, and what each kind of user may do with an order. `openPage` logs in as the given user and
 * adds `row` and `button`, which find an order by a text in its row. Many tests read an order's
 * number first and use it from then on, because the status text that found the row changes during
 * the test.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'
import { waitForWorkerRecord } from '../onboarding/admission'

setUpTestBrowser()

async function openPage(username: string, route: string, start: StartOptions = {}) {
  // Values in `start.stored` win over the login data, and the merged result is passed last so that
  // `start` can't replace it as a whole.
  const stored = { ...(await loginStorageOf(username)), ...start.stored }
  const page = await openApp(`${inject('app')}/#/workOrderPackage/pages/${route}`, { ...start, stored })
  const actions = userActions(page)
  // Takes the first match and is looked up again at each use, so a status text can find another
  // order after an action.
  const row = (text: string | RegExp) => actions.rows.filter({ hasText: text }).first()
  return {
    ...actions,
    row,
    button: (text: string | RegExp, name: string) =>
      row(text).getByRole('button', { name, exact: true }).click(),
    title: (name: string) => actions.shown.getByRole('heading', { name, exact: true }).first(),
  }
}

const list = 'workorderList/workorderList'
const hall = 'receivingHall/receivingHall'

test('says that there is no map if the settings name no map service', async () => {
  const { page, shown } = await openPage('worker', list, { settings: { isShow: false, markerService: '' } })
  await page.getByRole('button', { name: '导航', exact: true }).first().click()
  await shown.getByText('地图服务未开通').waitFor()
})

test('lets the map service look for the address of an order without coordinates', async () => {
  const settings = { isShow: false, geocoderService: '/sandbox/map' }
  const { page, shown } = await openPage('worker', list, { settings })
  // The real answer is kept except for the coordinates. Both `"lat":"31.3"` and `"lat":31.3`
  // become `"lat":null`.
  await page.route(/work\/router\/rest/, async (route) => {
    const response = await route.fetch()
    const body = (await response.text()).replace(/"(lat|lng)":"?[\d.]+"?/g, '"$1":null')
    await route.fulfill({ response, body })
  })
  // The list was loaded before the route existed, so it has to be loaded again without
  // coordinates.
  await page.reload()
  await page.getByRole('button', { name: '导航', exact: true }).first().click()
  // The percent sign is the start of the encoded address, so the parameter isn't empty.
  await expect(shown.locator('iframe')).toHaveAttribute('src', /\/geocoder\?address=%/)
})

test('moves a work order back to the open orders if the worker declines the assignment', async () => {
  const { page, button, rows, row, answer, expectToast, tab, shown } = await openPage('worker', list)
  const number = /工单编号：(\d+)/.exec((await row('待确认').textContent())!)![1]!
  await button(number, '拒绝')
  await page.getByRole('alertdialog').waitFor()
  // An empty response doesn't prove that the assignment was declined, so the app must show an error.
  await page.route(/work\/router\/rest/, (route) =>
    route.request().postData()?.includes('WorkerConfirm') ? route.fulfill({ body: '' }) : route.fallback(),
  )
  await answer('是否确认拒绝')
  await expectToast('操作失败，请稍后重试')
  // From here on the back end answers again, so the same order can be declined for real.
  await page.unroute(/work\/router\/rest/)
  await button(number, '拒绝')
  // The first element of a match is the whole text, so it is skipped to get only the name.
  const [, customer] = /联系人姓名：(\S+)/.exec((await row(number).textContent())!)!
  // The question must name the customer of this order. The name goes into the pattern as it is, so
  // it must not contain characters with a meaning in regular expressions.
  await answer(RegExp(`，${customer}\\s+是否确认拒绝`))
  await expectToast('操作成功')
  await expect(rows.filter({ hasText: number })).toHaveCount(0)
  // The order isn't lost: it must be open again for others under "待确定".
  await tab('待确定')
  await expect(row(number)).toContainText('待接单')
  await expect(shown.getByRole('button', { name: '接单', exact: true }).first()).toBeVisible()
})

test("doesn't let a worker start a work order with a refund request", async () => {
  const { page, button, answer, row, expectToast, title, back } = await openPage('worker', list)
  await button('售后申请中', '开始服务')
  await answer('该工单存在退款信息，禁止操作')
  // After the message the app must stay on the list instead of opening the form for starting the
  // work.
  await expect(title('工单列表')).toBeVisible()

  // The button "继续服务" marks an order that is served in a chat, so its row must not offer anything
  // about a visit.
  const online = row('继续服务')
  await expect(online).not.toContainText(/期待上门时间|填写动态|申请补款/)
  await online.getByRole('button', { name: '给TA开方' }).click()
  await expectToast('功能开发中')
  await online.getByRole('button', { name: '继续服务' }).click()
  expect(page.url()).toMatch(/TUI-Chat\/chat\?conversationID=C2C\d+/)
  await back()
  await expect(title('工单列表')).toBeVisible()
})

test('shows repair orders in a tab for each status and remembers the selected tab', async () => {
  const settings = { isShow: false }
  // The stored '2' selects "待服务". Choosing the next tab, "服务中", must store '3'.
  const { page, rows, tab, shown } = await openPage('worker', list, { settings, stored: { tabCurrent: '2' } })
  await expect(shown.getByRole('tab', { name: '待服务' })).toHaveAttribute('aria-selected', 'true')
  await expect(rows.first()).toContainText(/待服务.*项目地址.*师傅编号/)
  await tab('服务中')
  await expect(rows.first()).toContainText('服务中')
  expect(await page.evaluate(() => localStorage.tabCurrent)).toBe('3')
})

test('shows an agent the work orders of all workers in the team', async () => {
  const { rows, row, button, fill, press, sent } = await openPage(
    'agent',
    `${list}?status=3&partnerMode=true`,
  )
  await expect(rows.first()).toContainText('接单师傅')
  // Stops at the first "（", so "接单师傅：A（B）" gives "A".
  const [, worker] = /接单师傅：(.+?)（/.exec((await row('待提交方案').textContent())!)!
  await button('待提交方案', '提交方案')
  await fill({ 方案描述: '先检查管路', 方案报价: '100' })
  const submitting = sent('OrderMatching.order_WorkProgrammeCmd')
  await press('提交方案')
  // The agent submits the plan, but the request must carry the name of the worker who has the
  // order.
  expect(await submitting).toMatchObject({ worker_id: expect.any(String), worker_name: worker })
})

test('sorts and filters open work orders by price', async () => {
  const { page, press, rows, pick, field, button, answer, expectToast, row, sent } = await openPage(
    'clerk',
    hall,
  )
  await expect(row('待接单').getByRole('button', { name: '我要接单' })).toBeVisible()
  // The request checked below must contain a `worker_id`, so the worker's record has to be there
  // before sorting.
  await waitForWorkerRecord(page)
  await press('金额')
  // Starts to wait before the choice is made, so that the request can't be missed.
  const sorted = sent('OrderMatching.order_GetWorkOrderList')
  await pick('金额升序')
  // `toEqual` also fails on additional fields, so this fixes the whole request and not just the
  // sorting.
  expect(await sorted).toEqual({
    ...{ worker_id: expect.any(String), page: 1, limit: 10, status: '', order_type: 2, is_self: 0 },
    ...{ total_amount_min: '', total_amount_max: '', orderBy: 'total_amount', orderSort: 'asc' },
  })
  await press('筛选')
  // A range from 200 to 100 must be refused, and the filter must stay open so that the limits can
  // be corrected.
  await field('工单金额最少').fill('200')
  await field('工单金额最多').fill('100')
  await page.getByRole('button', { name: '确定' }).click()
  await expectToast('工单金额的下限不能大于上限')
  // An empty field means no limit. With a minimum of 200 and rising prices, 260 has to come first.
  await field('工单金额最多').fill('')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(rows.filter({ hasText: /￥(80|120|158)/ })).toHaveCount(0)
  await expect(rows.first()).toContainText('￥260')

  await press('筛选')
  // Removes the lower limit again, so that the order to be declined can't be filtered out by its
  // price.
  await field('工单金额最少').fill('')
  await page.getByRole('button', { name: '确定' }).click()
  await button('待确认', '拒绝接单')
  await answer('是否确认拒绝')
  await expectToast('操作成功')
})

test("shows a button that opens the list of open work orders if the user isn't a service worker", async () => {
  const { page, shown, press, button } = await openPage('owner', list)
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  await expect(shown).toContainText('您还不是师傅')
  await press('去接单大厅')
  await button('待接单', '接单指派')
  // The address belongs to the coordinates set above, so the form has used the phone's position.
  await expect(shown.getByRole('button', { name: '定位信息' })).toContainText('十全街615号')
})

test("lets clerks who aren't service workers reject open work orders, but not accept them", async () => {
  const { rows, button, answer, expectToast, row, shown } = await openPage('stylist', hall)
  const number = /工单编号：(\d+)/.exec((await row('待接单').textContent())!)![1]!
  // The row was read before this, so the list has loaded. On a page that is still empty, a count
  // of 0 would prove nothing.
  await expect(shown.getByRole('button', { name: /^(我要接单|接单报价)$/ })).toHaveCount(0)
  await button(number, '拒绝该单')
  await answer('是否确认拒绝')
  await expectToast('操作成功')
  // A rejected order stays in the hall with its new status, but can't be rejected twice.
  await expect(row(number)).toContainText('已拒绝')
  await expect(row(number).getByRole('button', { name: '拒绝该单' })).toHaveCount(0)

  const agent = await openPage('agent', `${list}?status=2&partnerMode=true`)
  // Waits for the list first, because the two checks for missing things would also pass before it
  // has loaded.
  await expect(agent.rows.first()).toBeVisible()
  await expect(agent.shown.getByRole('button', { name: /^(接单|接单报价)$/ })).toHaveCount(0)
  await expect(agent.row(number)).toHaveCount(0)
  await expect(rows.first()).toBeVisible()
})
