/*
 * Runs browser tests of the timetable: planning lessons, recording attendance, signing in for a
 * lesson and the change of day at midnight. The tests open the schedule page through
 * openTimetable, which returns the general user actions together with locators and steps for this
 * page. Tests about simultaneous work hold two such pages and interleave their steps, so the order
 * of the calls is part of what they test. Promises for expected requests are created before the
 * tap that sends the request, and awaited after it.
 */
import { inject, test } from 'vitest'
import { getRealTime, today } from '@/common/dates'
import { firstAndLastDayOf, adjacentMonth, monthOfDay } from '@/common/months'
import {
  expect,
  userActions,
  hideDateHeaders,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

const place = '江苏省苏州市姑苏区十全街615号'

/**
 * The Swedish locale writes a date as year-month-day with leading zeros, the form that slice(8)
 * and split('-') below depend on. On the first day of a month, daysAgo(1) already lies in the
 * previous month, which openDay has to handle.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toLocaleDateString('sv-SE')
const yesterday = () => daysAgo(1)

/**
 * Passing false for calm is meant for tests that lose a response on purpose. Spreading false adds
 * no property, so the other tests pass no expected error.
 */
async function openTimetable(user: string, calm = true) {
  const address = `${inject('app')}/#/microClass/pages/educationalAdmin/workAttendance/schedule`
  const page = await openApp(address, {
    stored: await loginStorageOf(user),
    ...(!calm && { expected: lostAnswerError }),
  })
  const actions = userActions(page)
  const { shown, press, fill, pick, turnWheels } = actions
  // Matches only the start of the button's name, so a row is still found after a chosen value
  // follows its label. The name goes into the expression unescaped and must not contain special
  // characters.
  const row = (name: string) => shown.getByRole('button', { name: RegExp(`^${name}`) })
  /** Returns the button of a day in the displayed month. */
  const day = (day: string) => shown.getByRole('button', { name: RegExp(`^${day.slice(8)}( |$)`) })
  return {
    ...actions,
    row,
    day,
    /** Opens a day of the current or the previous month. */
    async openDay(date: string) {
      // Goes back one month at most. For an older date, the button with the same day number in the
      // previous month would be clicked instead.
      if (monthOfDay(date) !== monthOfDay(today())) await press('上个月')
      await day(date).click()
    },
    /** Returns the cards of the lessons on the selected day. */
    lesson: (text: string | RegExp) =>
      shown.locator('.sheet', { has: page.locator('.strip') }).filter({ hasText: text }),
    async choose(name: string, choice?: string | RegExp) {
      await row(name).click()
      await pick(choice)
    },
    async chooseDay(day: string) {
      await row('上课日期').click()
      await turnWheels(...day.split('-'))
    },
    // Fills the whole form for a lesson. The student comes after the teacher, because choosing
    // another teacher empties the student row, as the first test shows. The 1.5 hours match the 90
    // minutes from 09:00 to 10:30, so saving raises no question about the duration.
    async fillPlan(teacher: string, day: string) {
      await press('我要 排课')
      await row('选择课程').click()
      await pick('成人硬笔书法')
      await row('选择教师').click()
      await pick(teacher)
      await row('上课日期').click()
      await turnWheels(...day.split('-'))
      await row('选择时段').click()
      await pick('09:00-10:30')
      await fill({ 授课课时: '1.5', 建议人数: '8' })
      await row('上课教室').click()
      await pick('狮山 201 画室')
      await row('选择学生').click()
      await pick()
    },
  }
}

test('plans a lesson for several students without duplicates if the response is lost', async () => {
  const {
    page,
    shown,
    row,
    day,
    lesson,
    press,
    expectToast,
    answer,
    sent,
    fill,
    choose,
    chooseDay,
    fillPlan,
  } = await openTimetable('admin', false)
  // The two days are neighbours in different months: in a run in January, last is the end of
  // February and first is 1 March.
  const next = adjacentMonth(monthOfDay(today()), 1)
  const [, last] = firstAndLastDayOf(next)
  const [first] = firstAndLastDayOf(adjacentMonth(next, 1))

  await press('我要 排课')
  await press('保存')
  await expectToast('请完善排课的信息')
  await press('返回')

  await fillPlan('宋雨薇', last)
  await fill({ 授课课时: '11' })
  await press('保存')
  await answer('授课课时11多于上课时长90分钟', '取消')
  await fill({ 授课课时: '1.5' })
  const student = await row('选择学生').textContent()
  await choose('选择教师', '季明轩')
  await expect(row('选择学生')).toHaveText(/选择学生$/)
  await choose('选择学生')
  await expect(row('选择学生')).not.toHaveText(student!)
  const plan = sent('education.schedule_editCourseAction')
  await press('保存并排下一位')
  // Identifiers have 19 digits, more than a JavaScript number holds exactly, so they have to
  // travel as strings.
  const id = expect.stringMatching(/^\d{19}$/)
  // The payload carries this object as JSON text, which is compared as a string. The order of the
  // keys therefore matters.
  const hours = { cut_time: '1.5', name: '成人硬笔书法', start_hours: '09:00', end_hours: '10:30' }
  expect(await plan).toEqual({
    circulation: 0,
    close_holiday: 1,
    ...{ lesson_id: id, room_id: id, teacher_id: id, user_id: id, appoint_student_list: id },
    max_student: '8',
    start_date: last,
    list: JSON.stringify([hours]),
  })
  await expectToast('排课成功')
  await row('选择学生').click()
  await page.locator('.form-sheet:visible .form-sheet-body .row').nth(1).click()
  const second = sent('education.schedule_editCourseAction')
  await press('保存')
  // The settled promise delivers the first payload again. Apart from the student, both requests
  // must be equal.
  const { appoint_student_list: one, ...same } = await plan
  expect(await second).toEqual({ ...same, appoint_student_list: expect.not.stringMatching(one) })

  // Adds a student who is already in the lesson. The back end refuses this, and the form must keep the input.
  await fillPlan('季明轩', last)
  await press('保存')
  await expectToast('该学员已在此课程中')
  await choose('选择课程', '哈他瑜伽小班')
  await choose('选择学生')
  await press('保存')
  await expectToast('该学员在此时段已有其他课程')
  await page.goBack()
  await answer('填写的内容还没有保存', '取消')
  await chooseDay(first)
  // The response is lost, and the first request that checks the timetable fails. The app must find the saved lesson on the next
  // attempt.
  await page.route(/php\/router\/service/, (route) => route.abort(), { times: 1 })
  // Only the answer is lost here, so the back end does store the lesson. The second tap on the
  // save button must not create another one, which the count of 1 at the end proves.
  await loseNextAnswer(page, /php\/router\/admin/)
  await press('保存')
  await answer('没有收到答复')
  await press('保存')
  await expectToast('排课成功')

  await press('下个月')
  await expect(shown.getByText('选择日期，查看当天的课程')).toBeVisible()
  await expect(day(last)).toHaveAccessibleName(/待上课/)
  await day(last).click()
  await expect(lesson(`${last} 09:00 - 10:30`)).toHaveText(/成人硬笔书法.*未完成.*狮山 201 画室.*季明轩/s)
  await press('下个月')
  await day(first).click()
  await expect(lesson(`${first} 09:00 - 10:30`)).toHaveCount(1)
})

test("doesn't take a colleague's lesson in another room for the user's own after a lost request", async () => {
  const [mine, colleague] = [await openTimetable('admin', false), await openTimetable('admin')]
  // Uses the last day of the month after next. The test above fills the first day of that month
  // and the day before it, so the two tests don't collide.
  const [, last] = firstAndLastDayOf(adjacentMonth(adjacentMonth(monthOfDay(today()), 1), 1))
  for (const { fillPlan } of [mine, colleague]) await fillPlan('宋雨薇', last)
  await colleague.choose('上课教室', '狮山 305 瑜伽室')
  // Holds the user's save until the colleague's has succeeded, and then aborts it, so the user's
  // lesson never reaches the back end. If the app then looks for the lesson, it must not accept
  // the similar one in the other room. The route belongs to the user's page, so the colleague's
  // request passes.
  await mine.page.route(
    /php\/router\/admin/,
    async (route) => {
      await colleague.press('保存')
      await colleague.expectToast('排课成功')
      await route.abort()
    },
    { times: 1 },
  )
  await mine.press('保存')
  await mine.answer('没有收到答复')
})

test('keeps the entered attendance of students after a refused request and a page reload', async () => {
  const { page, shown, lesson, press, pick, expectToast, answer, sent, openDay, back } =
    await openTimetable('admin')
  await openDay(yesterday())
  const enter = () => lesson('已上课').first().getByRole('button', { name: '查看考勤' }).click()
  const students = shown.locator('.cust:not([aria-busy])')
  const count = shown.getByText(/^应到/)

  // The changes are discarded if the user leaves the page despite the warning.
  await enter()
  const stored = (await students.first().textContent())!
  await students.first().click()
  await pick('旷课')
  await back()
  await answer('填写的内容还没有保存', '离开')
  await enter()
  await expect(students.first()).toHaveText(stored)

  await students.first().click()
  await pick('旷课')
  await expect(students.first()).toContainText('旷课')
  const before = await count.textContent()

  const refusal = { code: 1, msg: '考勤已由财务锁定', data: null }
  await page.route(/php\/router\/service/, (route) =>
    route.request().postData()?.includes('SignIn') ? route.fulfill({ json: refusal }) : route.fallback(),
  )
  await press('保存考勤')
  await expectToast(refusal.msg)
  // From here on, saving reaches the back end again. The refused entry was never stored there, so
  // if it's visible after the reload below, the app itself has kept it.
  await page.unrouteAll()
  await expect(students.first()).toContainText('旷课')
  await page.goBack()
  await answer('填写的内容还没有保存', '取消')
  await page.reload()
  await expect(students.first()).toContainText('旷课')

  await press('保存考勤')
  await expectToast('成功')
  await expect(count).not.toHaveText(before!)
  await page.reload()
  await expect(students.first()).toContainText('旷课')

  await press('批量操作')
  await expectToast('请先选择考勤状态')
  await press('请选择')
  await pick('迟到')
  await press('批量操作')
  const saved = sent('education.sign_teacherReplaceStudentSignIn')
  await press('保存考勤')
  const { list } = await saved
  // The batch must send every student of the list with status 3, the value for being late. Late
  // students count as present, so both totals equal the number of students.
  const number = await students.count()
  expect(list).toEqual(
    Array(number).fill({ student_user_id: expect.any(String), student_id: expect.any(String), status: 3 }),
  )
  await expect(count).toHaveText(`应到 ${number}人，实到${number}人`)
})

test('keeps the attendance that an administrator and a teacher record at the same time', async () => {
  const lists = []
  for (const user of ['admin', 'coach']) {
    const { page, lesson, shown, press, pick, expectToast, openDay } = await openTimetable(user)
    await openDay(yesterday())
    await lesson('艾尔肯').first().getByRole('button', { name: '查看考勤' }).click()
    const students = shown.locator('.cust:not([aria-busy])')
    await expect(students).toHaveCount(2)
    lists.push({ page, shown, press, pick, expectToast, students })
  }
  // The index picks the student: the administrator marks the first one, the teacher the second.
  // The teacher saves last, from a page loaded before the administrator's save, yet both absences
  // must survive.
  for (const [at, { press, pick, expectToast, students }] of lists.entries()) {
    await students.nth(at).click()
    await pick('旷课')
    await press('保存考勤')
    await expectToast('成功')
  }
  await expect(lists[1]!.students).toContainText(['旷课', '旷课'])

  // If the administrator changes a student's attendance, the teacher's outdated page must not overwrite it.
  const [admin, coach] = lists as [(typeof lists)[0], (typeof lists)[0]]
  const setFirst = async (status: string) => {
    await admin.students.first().click()
    await admin.pick(status)
    await admin.press('保存考勤')
    await admin.expectToast('成功')
  }
  const setAll = async ({ shown, press, pick }: typeof coach, from: string, to: string) => {
    await shown.getByRole('button', { name: from, exact: true }).first().click()
    await pick(to)
    await press('批量操作')
    await press('保存考勤')
  }
  await admin.page.reload()
  await expect(admin.students).toContainText(['旷课', '旷课'])
  await setFirst('请假')
  // The teacher's page already shows both students as absent, so the batch changes nothing for the
  // first one, and the administrator's new status stays without a conflict.
  await setAll(coach, '请选择', '旷课')
  await coach.expectToast('成功')
  await expect(coach.students).toContainText(['请假', '旷课'])

  await setFirst('迟到')
  // This time the teacher does change the first student, whose status was replaced meanwhile. The
  // save is refused, the page takes over the newer status for this student and keeps the teacher's
  // entry for the second, and the next save succeeds.
  await setAll(coach, '旷课', '正常签到')
  await coach.expectToast('刚刚被修改过，请核对后重新保存')
  await expect(coach.students).toContainText(['迟到', '正常签到'])
  await coach.press('保存考勤')
  await coach.expectToast('成功')
  await expect(coach.students).toContainText(['迟到', '正常签到'])
})

test('lets a teacher who forgot to sign in for a lesson record the attendance afterwards', async () => {
  const { shown, lesson, press, expectToast, pick, openDay, back } = await openTimetable('coach')
  await openDay(daysAgo(2))
  await lesson('未完成').getByRole('button', { name: '查看考勤' }).click()
  await press('请选择')
  await pick('正常签到')
  await press('批量操作')
  await press('保存考勤')
  await expectToast('成功')
  await expect(shown.getByText(/^应到 (\d+)人，实到\1人$/)).toBeVisible()
  await back()
  await expect(lesson('已上课')).toHaveCount(1)
  await expect(lesson('未完成')).toHaveCount(0)
})

test("lets a teacher sign in for a lesson even if the phone's position is unknown", async () => {
  const { page, shown, row, lesson, press, expectToast, sent, fillPlan } = await openTimetable('coach')
  await fillPlan('艾尔肯', today())
  await press('保存')
  await expectToast('排课成功')
  const own = lesson('09:00 - 10:30')
  await expect(own).toContainText('未完成')
  const signIn = own.getByRole('button', { name: '打卡签到' })

  await hideDateHeaders(page)
  // 08:29 is 31 minutes before the lesson, one minute too early for the limit of 30.
  await page.clock.setFixedTime(`${today()}T08:29:00`)
  await signIn.click()
  await expectToast('您可提前30分钟做打卡准备，当前未到规定时间')
  await page.clock.setFixedTime(`${today()}T09:05:07`)
  await signIn.click()
  await expect(row('当前定位')).toContainText('未获取到定位')
  await expect(shown.getByRole('group', { name: '签到时间' })).toContainText(/-\d\d 09:05:07$/)
  const without = sent('education.sign_teacherSignIn')
  await press('确认签到')
  const fields = { course_schedule_id: expect.any(String), status: 1, user_id: expect.any(String) }
  expect(await without).toEqual({ ...fields, lat: '', lng: '' })
  await expect(own).toContainText('已上课')

  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  await signIn.click()
  await page.reload()
  await expect(shown.getByText(/^“成人硬笔书法”，.*09:00 - 10:30$/)).toBeVisible()
  await expect(row('当前定位')).toContainText(place)
  // If the map service doesn't respond, the coordinates are sent without an address.
  await page.route('**/ws/geocoder/**', () => undefined)
  await page.reload()
  const located = sent('education.sign_teacherSignIn')
  await press('确认签到')
  // A precision of 1 accepts deviations below 0.05 degrees.
  expect(await located).toEqual({ ...fields, lat: expect.closeTo(31.3, 1), lng: expect.closeTo(120.62, 1) })
})

test('shows the new day in the timetable after midnight, unless the user has selected a day', async () => {
  const { page, shown, day } = await openTimetable('coach')
  const night = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  const shownDay = shown.getByText(/^\d{4}-\d\d-\d\d$/)
  await expect(shownDay).toHaveText(today())
  const next = getRealTime(Date.now() + 86_400_000, false).slice(0, 10)
  // The test changes the phone's clock. With date headers, the app would correct the clock.
  await hideDateHeaders(page)
  await page.clock.setFixedTime(Date.now() + 86_400_000)
  await night()
  await expect(shownDay).toHaveText(next)

  const chosen = `${next.slice(0, 8)}15`
  await day(chosen).click()
  // Date.now() in the test process isn't affected by the page's fixed clock, so this is one day
  // after next.
  await page.clock.setFixedTime(Date.now() + 2 * 86_400_000)
  await night()
  await expect(shownDay).toHaveText(chosen)
})
