import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  lostAnswerError,
  userActions,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const subjectsPage = 'adminPackage/pages/appointmentList/appointmenMain'
const openAs = async (username: string, address: string, expected?: RegExp) =>
  openApp(`${inject('app')}/#/${address}`, { stored: await loginStorageOf(username), expected })

/** Sets the phone to a time zone where it can still be yesterday. The shop's schedule must not change because of it. */
const travel = async (page: Page) =>
  (await page.context().newCDPSession(page)).send('Emulation.setTimezoneOverride', {
    timezoneId: 'Pacific/Honolulu',
  })

const id = expect.stringMatching(/^\d{19}$/)

test('makes a new clerk bookable for the selected services', async () => {
  const page = await openAs('salon', subjectsPage)
  const { shown, rows, press, pick, fill, sent } = userActions(page)
  await rows.first().waitFor()
  await press('添加预约主体')
  await shown.getByRole('radio', { name: '设备' }).click()
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText(['请上传头像', '请选择设备id'])
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'face')
  await shown.getByRole('button', { name: '删除' }).waitFor()

  await shown.getByRole('radio', { name: '人' }).click()
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText(['请输入主体名称或选择店员', '请选择服务项目'])
  await fill({ 主体名称: '小何老师' })
  await press('选择店员 请选择店员')
  await pick('何雨桐')
  await shown.getByRole('checkbox', { name: '日式美睫' }).click()
  await shown.getByRole('checkbox', { name: '单色美甲' }).click()
  await shown.getByRole('radio', { name: '不需接单审核' }).click()
  const saving = sent('Appoint.handleAppintment')
  await press('保存')
  expect((await saving).params).toEqual({
    name: '小何老师',
    avatar: expect.stringMatching(/^http/),
    cate_id: 1,
    need_examine: 2,
    project_list: [
      { project: '单色美甲', project_id: id },
      { project: '日式美睫', project_id: id },
    ],
    subject_id: id,
    subject_name: '何雨桐',
    shop_id: id,
    shop_name: expect.any(String),
    status: 0,
    is_setting: '',
    template_id: '',
  })

  const added = rows.filter({ hasText: '小何老师' })
  await expect(added).toContainText('何雨桐(13800000015)')
  await expect(added).toContainText('单色美甲;日式美睫;')
  await added.getByRole('button', { name: '时间表' }).click()
  await shown.getByText('暂无排班信息').waitFor()
  await expect(shown.getByRole('table')).toHaveCount(0)
})

/** Opens the schedule of a worker and selects a shift plan for the first day. */
async function planFirstDay(name: string) {
  const page = await openAs('salon', 'adminPackage/pages/scheduling/index', lostAnswerError)
  const actions = userActions(page)
  await actions.rows.last().getByRole('button').click()
  const sheet = page.getByRole('dialog')
  const choose = async (name: string) => {
    await sheet.getByRole('button', { name: /^周. / }).first().click()
    await page.getByRole('button', { name, exact: true }).click()
  }
  await choose(name)
  return { ...actions, choose, save: () => sheet.getByRole('button', { name: '保存' }).click() }
}

test('asks before replacing a shift that a colleague has saved in the meantime', async () => {
  const [mine, colleague] = [await planFirstDay('早班'), await planFirstDay('晚班')]
  await colleague.save()
  await colleague.expectToast('操作成功')
  await mine.save()
  await mine.answer('现在是“晚班”', '替换')
  await mine.expectToast('操作成功')
})

test('replaces a shift without a question if the user has saved it himself and the response got lost', async () => {
  const { page, choose, save, answer, expectToast } = await planFirstDay('早班')
  let isCut = false
  await page.route(/getPlanTime/, (route) => (isCut ? route.abort() : route.fallback()))
  await page.route(
    /handleBatchScheduling/,
    async (route) => {
      await route.fetch()
      isCut = true
      await route.abort()
    },
    { times: 1 },
  )
  await save()
  await answer('没有收到答复，请再点一次保存')
  isCut = false
  await choose('晚班')
  await save()
  await expectToast('操作成功')
})

test('saves a work schedule with two shifts and a day off', async () => {
  const page = await openAs('salon', 'adminPackage/pages/scheduling/index')
  await travel(page)
  const { shown, rows, press, pick } = userActions(page)
  const row = rows.filter({ hasText: '林秀英' })
  await row.getByRole('button').click()

  const sheet = page.getByRole('dialog')
  const days = sheet.getByRole('button', { name: /^周. / })
  await expect(days).toHaveCount(7)
  const dates = (await days.allInnerTexts()).map((text) => /\d{4}-\d\d-\d\d/.exec(text)![0])
  async function plan(day: number, name: string) {
    await days.nth(day).click()
    await page.getByRole('dialog', { name: dates[day] }).getByRole('button', { name, exact: true }).click()
  }
  await plan(0, '晚班')
  await plan(0, '早班')
  await plan(1, '夜班')
  await plan(6, '休息')

  const save = () => sheet.getByRole('button', { name: '保存' }).click()
  const method = /handleBatchScheduling/
  await page.route(method, (route) => route.fulfill({ json: { code: 1, message: '排班维护中，请稍后再试' } }))
  await save()
  await page.getByText('排班维护中，请稍后再试').waitFor()
  await expect(days.first()).toContainText('早班')
  await page.unroute(method)
  const saving = page.waitForRequest(method)
  await save()
  const user_list = [{ appoint_id: id, user_id: id, user_name: '林秀英' }]
  expect(JSON.parse(new URL((await saving).url()).searchParams.get('params')!)).toEqual([
    { date_time: [dates[0]], plan_id: id, user_list },
    { date_time: [dates[1]], plan_id: id, user_list },
    { date_time: [dates[6]], user_list },
  ])
  await sheet.waitFor({ state: 'hidden' })

  await page.goto(`${inject('app')}/#/${subjectsPage}`)
  await rows.filter({ hasText: '林秀英' }).getByRole('button', { name: '时间表' }).click()
  await press(dates[0]!)
  await pick(dates[1])
  await shown.getByRole('heading', { name: `林秀英 ${dates[1]} 日工作时间表` }).waitFor()
  const slots = shown.getByRole('row')
  await expect(slots.getByRole('cell').filter({ hasText: '-' })).toHaveText([
    '20:00-21:00',
    '21:00-22:00',
    '22:00-23:00',
    '23:00-00:00',
    '00:00-01:00',
    '01:00-02:00',
  ])
  const midnight = slots.filter({ hasText: '23:00-00:00' })
  await expect(midnight).toContainText('0/3')
  await midnight.getByRole('button', { name: '关闭' }).click()
  await midnight.getByRole('button', { name: '开启' }).waitFor()
  await press(dates[1]!)
  await pick(dates[0])
  await expect(slots).toHaveCount(7)
  await press(dates[0]!)
  await pick(dates[1])
  await midnight.getByRole('button', { name: '开启' }).click()
  await midnight.getByRole('button', { name: '关闭' }).waitFor()
})

test('hides a disabled shift plan in the schedule until the plan is active again', async () => {
  const plansPage = 'adminPackage/pages/arrangeList/index'
  const page = await openAs('salon', plansPage)
  const { rows } = userActions(page)
  const plan = rows.filter({ hasText: '早班' })
  const choices = page.getByRole('dialog', { name: /^周. / }).getByRole('button')
  async function openChoices() {
    await page.goto(`${inject('app')}/#/adminPackage/pages/scheduling/index`)
    await rows.filter({ hasText: '林秀英' }).getByRole('button').click()
    await page.getByRole('button', { name: /^周. / }).first().click()
  }

  await plan.getByRole('button', { name: '作废' }).click()
  await expect(plan).toContainText('已作废')
  await openChoices()
  await expect(choices).toHaveText(['休息', '全天班', '晚班', '夜班', '取消'])
  await choices.last().click()

  await page.goto(`${inject('app')}/#/${plansPage}`)
  await plan.getByRole('button', { name: '生效' }).click()
  await expect(plan).toContainText('生效中')
  await openChoices()
  await expect(choices).toHaveText(['休息', '全天班', '早班', '晚班', '夜班', '取消'])
})

test("ignores a worker's time slots if they arrive after the user has selected another worker", async () => {
  const page = await openAs('salon', subjectsPage)
  const { shown, rows, press, pick } = userActions(page)
  let release = () => {}
  const isReleased = new Promise<void>((done) => (release = done))
  const timesOfDay = /Appoint\.getAppointPlanTime&/
  const late = { appoint_time: [{ time_list: [{ id: '1', time_frame: '迟到', status: 1 }] }] }
  const asking = page.waitForRequest(timesOfDay)
  const holdBack = async (route: Route) => {
    await isReleased
    await route.fulfill({ json: { code: 0, data: late } })
  }
  await page.route(timesOfDay, holdBack, { times: 1 })
  await rows.filter({ hasText: '陈思思' }).getByRole('button', { name: '时间表' }).click()
  const held = await asking
  await press('陈思思')
  await pick('周子涵')
  const times = shown.getByRole('cell', { name: '09:00-10:00' })
  await times.waitFor()
  release()
  await (await held.response())!.finished()
  // Gives the page enough time to show the late response, which must not happen.
  await page.waitForTimeout(300)
  await shown.getByRole('heading', { name: /^周子涵/ }).waitFor()
  await expect(times).toBeVisible()
  await expect(shown.getByText('迟到')).toHaveCount(0)
})

test('keeps the selected day of the schedule when another worker is selected', async () => {
  const page = await openAs('salon', subjectsPage)
  const { shown, rows, press, pick } = userActions(page)
  await rows.filter({ hasText: '周子涵' }).getByRole('button', { name: '时间表' }).click()
  const heading = shown.getByRole('heading', { name: /\d 日工作时间表/ })
  const firstDay = /\d{4}-\d\d-\d\d/.exec((await heading.textContent())!)![0]
  await press(firstDay)
  await pick(new RegExp(`^(?!${firstDay})`))
  await expect(heading).not.toContainText(firstDay)
  await press('周子涵')
  await pick('陈思思')
  await expect(heading).toContainText('陈思思')
  await shown.getByRole('cell', { name: '09:00-10:00' }).waitFor()
  await expect(heading).not.toContainText(firstDay)
})
