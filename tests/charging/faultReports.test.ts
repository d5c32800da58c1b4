/*
 * Follows fault reports from the manager's list to a rejection or a work order, including refused
 * requests and lost answers. openReports opens the list, records the requests that matter and adds
 * steps shared by the tests. Calling asked() hands over the recorded requests and empties the
 * record, so tests call it once just before the action they want to examine. The tests change the
 * reports they use: each takes a report that is still pending and then finds it again by its id.
 */
import { inject, test } from 'vitest'
import { getRealTime } from '@/common/dates'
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

/** Parameters that every request contains. */
const common = ['tenant_id', 'timestamp', 'user_token', 'sign']

/**
 * The first ten characters are the date. chooseVisit splits it at the hyphens for the wheels, and
 * the tests expect the same string in the request and in the clerk's list.
 */
const tomorrow = getRealTime(Date.now() + 86_400_000, false).slice(0, 10)

/** Opens the list of fault reports as the manager of the charging sites. */
async function openReports() {
  const page = await openApp(`${inject('app')}/#/iotChargingPilePackage/pages/faultReport/list`, {
    stored: await loginStorageOf('site'),
    expected: lostAnswerError,
  })
  const actions = userActions(page)
  const asked: Record<string, string>[] = []
  page.on('request', (one) => {
    // Loading a single report with cmd=get is not recorded, so the expected lists below contain no
    // such reads.
    if (!/FaultApplyList|cmd=save|order_PayOrder/.test(one.url())) return
    // Dropping the parameters common to the requests lets the tests compare the rest exactly with
    // toEqual, which also reveals an unexpected extra parameter.
    const fields = [...new URL(one.url()).searchParams].filter(([name]) => !common.includes(name))
    asked.push(Object.fromEntries(fields))
  })
  return {
    ...actions,
    /** Returns the requests since the last call that load the list, save a decision or create a work order. */
    asked: () => asked.splice(0),
    title: (name: string) => actions.shown.getByRole('heading', { name, exact: true }).waitFor(),
    /** Opens the newest pending report and returns its id. */
    async openNewest() {
      const waiting = actions.rows.filter({ hasText: '待审核' }).first()
      const id = /报修单号：(\d+)/.exec((await waiting.textContent())!)![1]!
      await waiting.click()
      return id
    },
    row: (id: string) => actions.rows.filter({ hasText: id }),
    async chooseVisit() {
      await actions.shown.getByRole('button', { name: '维修日期' }).click()
      await actions.turnWheels(...tomorrow.split('-'))
      await actions.shown.getByRole('button', { name: '时间段选择' }).click()
      await actions.pick('9:00-10:00')
    },
  }
}

test('rejects a fault report and updates the list', async () => {
  const { page, press, expectToast, title, openNewest, row, tab, fill, asked, rows } = await openReports()
  const id = await openNewest()
  // Refuses only the first attempt. Because of times: 1, the second rejection gets past this
  // route.
  await page.route(/status=-1/, (route) => route.fulfill({ json: { code: 1, msg: '系统维护中' } }), {
    times: 1,
  })
  await press('驳回')
  await expectToast('系统维护中')
  // Discards the initial loading of the list and the refused attempt, so that the comparison below
  // starts with the second rejection.
  asked()
  await loseNextAnswer(page, /status=-1/)
  await press('驳回')
  await expectToast('操作成功')
  await title('故障报修')
  await expect(row(id)).toContainText('审核驳回')
  // One save followed by one reload of the list: the lost answer must not make the app send the
  // rejection twice.
  expect(asked()).toEqual([
    { method: 'OrderMatching.goods_FaultApply', cmd: 'save', id, status: '-1' },
    { method: 'OrderMatching.goods_FaultApplyList', page: '1', limit: '10' },
  ])

  await tab('审核驳回')
  await expect(row(id)).toBeVisible()
  await fill({ 请输入关键字搜索: id })
  await page.keyboard.press('Enter')
  await expect(rows).toHaveCount(1)
  // Only the last request counts here, because changing the tab has already loaded the list once
  // without the keyword.
  expect(asked().at(-1)).toEqual({
    ...{ method: 'OrderMatching.goods_FaultApplyList', page: '1', limit: '10' },
    ...{ status: '-1', field_name: 'id', field_value: id },
  })
  // The keyword stays in force when the tab changes. The rejected report no longer matches the
  // pending status, so the list is empty.
  await tab('待审核')
  await expect(rows).toHaveCount(0)
})

test('creates a work order from a fault report, and another one after a worker has declined the first', async () => {
  const { press, expectToast, title, openNewest, row, chooseVisit, asked, shown, turnWheels, fill } =
    await openReports()
  const id = await openNewest()
  // Remembers the description of the problem, which must appear later in the worker's list.
  const content = await shown.locator('section', { hasText: '问题描述' }).locator('p').textContent()
  await press('转为工单')
  await title('转成工单')
  await press('确认')
  await expectToast('请选择维修日期')
  await shown.getByRole('button', { name: '维修日期' }).click()
  await turnWheels()
  await press('确认')
  await expectToast('请选择维修时间段')
  await chooseVisit()
  await fill({ 联系人电话: '13912345678' })
  asked()
  await press('确认')
  await expectToast('操作成功')
  await title('故障报修')
  await expect(row(id)).toContainText('审核通过')
  // A single confirmation sends two changes in this order: first the approval of the report, then
  // the work order that refers to it. The list is loaded again only afterwards.
  expect(asked()).toEqual([
    { method: 'OrderMatching.goods_FaultApply', cmd: 'save', id, status: '1' },
    {
      ...{
        method: 'OrderMatching.order_PayOrder',
        app_type: 'MA',
        fault_apply_id: id,
        user_id: expect.stringMatching(/^\d+$/),
      },
      ...{ appointment_date: tomorrow, appointment_time: '9:00-10:00', tel_num: '13912345678' },
    },
    { method: 'OrderMatching.goods_FaultApplyList', page: '1', limit: '10' },
  ])

  const clerk = userActions(
    await openApp(`${inject('app')}/#/workOrderPackage/pages/receivingHall/receivingHall`, {
      stored: await loginStorageOf('clerk'),
    }),
  )
  // Finds the work orders by date and time slot. The second order below is made for the same slot,
  // so this locator then matches both.
  const order = clerk.rows.filter({ hasText: `${tomorrow} 9:00-10:00` })
  await expect(order).toContainText('维修快充桩')
  await expect(order).toContainText(content!)

  await order.getByRole('button', { name: '我要接单' }).click()
  await clerk.press('拒绝该单')
  await clerk.expectToast('操作成功')
  await expect(order).toContainText('已拒绝')
  // The report is already approved, so openNewest, which looks for pending reports, would open a
  // different one.
  await row(id).click()
  await press('转为工单')
  await chooseVisit()
  await press('确认')
  await title('故障报修')
  // The clerk's page was opened before the second order existed. After reloading, the declined
  // order and the new one are both listed.
  await clerk.page.reload()
  await expect(order).toHaveCount(2)
})

test('creates only one work order from a fault report if the response was lost', async () => {
  const { page, press, expectToast, title, openNewest, row, chooseVisit, asked, answer, back, shown } =
    await openReports()
  const id = await openNewest()
  await press('转为工单')
  await chooseVisit()
  // Only the work order is refused; the approval sent before it has gone through. That is why the
  // report can no longer be rejected but can still be turned into a work order.
  const refusal = { json: { code: 1, msg: '该地区暂无师傅' } }
  await page.route(/order_PayOrder/, (route) => route.fulfill(refusal), { times: 1 })
  await press('确认')
  await expectToast('该地区暂无师傅')
  await back()
  await answer('填写的内容还没有保存')
  await title('报修详情')
  await expect(shown.getByRole('button', { name: '驳回' })).toHaveCount(0)
  await back()
  await expect(row(id)).toContainText(/审核通过.*转为工单/s)

  await row(id).click()
  await press('转为工单')
  await chooseVisit()
  asked()
  // Simulates a connection that breaks after the work order was created. The next attempt must not create a second one.
  await page.route(
    /order_PayOrder/,
    async (route) => {
      // Passes the request on to the server, so the work order really exists although the page
      // gets no answer.
      await route.fetch()
      // This must be set up before the abort, because the app may read the report as soon as its
      // request fails. With that read blocked too, it can't find out yet that the order exists.
      await page.route(/cmd=get/, (reading) => reading.abort(), { times: 1 })
      await route.abort()
    },
    { times: 1 },
  )
  await press('确认')
  await answer('没有收到答复')
  await press('确认')
  await answer('该报修单已转为工单。没有收到答复，请核对是不是您提交的')
  await title('故障报修')
  // The one request is that of the first confirmation. The second confirmation finds the existing
  // order and must not send another.
  expect(asked().filter(({ method }) => method === 'OrderMatching.order_PayOrder')).toHaveLength(1)
  await row(id).click()
  await title('报修详情')
  await expect(shown.getByRole('button', { name: '转为工单' })).toHaveCount(0)
})

test('asks before creating a second work order if a fault report may already have one', async () => {
  const { page, press, title, openNewest, chooseVisit, asked, answer, expectToast } = await openReports()
  // Removes the order id from each report that gets through, so the app can't tell whether a work
  // order exists. The one-time route added later takes precedence over this one, then reads arrive
  // here again.
  await page.route(/cmd=get/, async (route) => {
    const response = await route.fetch()
    const reply = await response.json()
    delete reply.data.order_id
    await route.fulfill({ response, json: reply })
  })
  await openNewest()
  await press('转为工单')
  await chooseVisit()
  // Simulates a lost connection: the report can't be loaded, and the response to its approval is lost.
  await page.route(/cmd=get/, (reading) => reading.abort(), { times: 1 })
  await loseNextAnswer(page, /cmd=save/)
  await press('确认')
  await answer('没有收到答复')
  // Counting also empties the record, so each call covers only the time since the previous one.
  const orders = () => asked().filter(({ method }) => method === 'OrderMatching.order_PayOrder').length
  // The second confirmation gets as far as the work order, which is aborted before it reaches the
  // server. The app can't distinguish this from a lost answer, so the third confirmation has to
  // ask first: cancelling sends 0 requests, and agreeing to the fourth sends 1.
  await page.route(/order_PayOrder/, (route) => route.abort(), { times: 1 })
  await press('确认')
  await answer('没有收到答复')
  orders()
  await press('确认')
  await answer('上次没有收到答复，可能已经办好了', '取消')
  expect(orders()).toBe(0)
  await press('确认')
  await answer('上次没有收到答复，可能已经办好了')
  await expectToast('操作成功')
  await title('故障报修')
  expect(orders()).toBe(1)
})

test('keeps the scroll position in the list of fault reports after a rejection', async () => {
  const { press, title, row, rows } = await openReports()
  // Takes the last pending row so that the list has to scroll. The id is read beforehand, because
  // the row no longer contains the pending status after the rejection.
  const waiting = rows.filter({ hasText: '待审核' }).last()
  const id = /报修单号：(\d+)/.exec((await waiting.textContent())!)![1]!
  await waiting.click()
  await press('驳回')
  await title('故障报修')
  await expect(row(id)).toContainText('审核驳回')
  await expect(row(id)).toBeInViewport()
  await expect(rows.first()).not.toBeInViewport()
})

test('refuses to create a work order from a fault report that a colleague has already rejected', async () => {
  // Both pages load the list before anything changes, so each still shows the report as pending.
  const [mine, colleague] = [await openReports(), await openReports()]
  const id = await mine.openNewest()
  await mine.press('转为工单')
  await mine.chooseVisit()
  await colleague.row(id).click()
  await colleague.press('驳回')
  await colleague.title('故障报修')
  mine.asked()
  // Counts how often the app loads the report. Until the second time, leaving the form would show a warning about unsaved input.
  let reads = 0
  // The wait must start before the confirmation that triggers the read. The counter rises only for
  // cmd=get responses, so the promise resolves with the second of them.
  const reread = mine.page.waitForResponse((one) => one.url().includes('cmd=get') && ++reads === 2)
  await mine.press('确认')
  await mine.expectToast('该报修单已审核')
  expect(mine.asked()).toEqual([])
  await reread
  await mine.back()
  await mine.title('报修详情')
  await mine.back()
  await expect(mine.row(id)).toContainText('审核驳回')
})
