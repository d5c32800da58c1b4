import { inject, test } from 'vitest'
import { getRealTime, today } from '@/common/dates'
import { readJson } from '@/common/json'
import type { SignRow } from '@/areas/courses/records/schedule'
import { daysIn, monthBeside, monthOf } from '@/common/months'
import { expect, handsOn, loseAnswer, lostAnswer, openApp, phone, signedIn } from '../phone'

phone()

async function openTimetable(user: string, expected?: RegExp) {
  const address = `${inject('app')}/#/microClass/pages/educationalAdmin/workAttendance/schedule`
  const hands = handsOn(await openApp(address, { stored: await signedIn(user), expected }))
  return {
    ...hands,
    lesson: hands.shown.locator('.sheet').filter({ hasText: '时间：' }),
    day: (name: string) => hands.shown.getByRole('button', { name, exact: true }),
  }
}

test("lessons are planned over a month's end, none twice, and none where the teacher has another", async () => {
  const hands = await openTimetable('admin', lostAnswer)
  const { page, shown, press, pick, turn, told, sent, fill, field, lesson, day } = hands
  const next = monthBeside(monthOf(today()), 1)
  const last = daysIn(next)[1]
  const first = daysIn(monthBeside(next, 1))[0]
  const choose = async (row: string, text: string) => {
    await shown.getByRole('button', { name: row }).click()
    await pick(text)
  }
  const chooseDay = async (date: string) => {
    await shown.getByRole('button', { name: '上课日期' }).click()
    const [year, month, label] = date.split('-')
    await turn(year, month, label)
  }

  await press('我要排课')
  await press('保存')
  await told('请完善排课的信息')
  await choose('选择课程', '少儿美术小班')
  await choose('选择教师', '艾尔肯·买买提')
  await chooseDay(last)
  await choose('选择时段', '18:30-20:00')
  await fill({ 授课课时: '2', 建议人数: '0' })
  await choose('上课教室', '狮山 201 画室')
  await choose('选择学生', '')
  // Somebody else's students are others.
  await choose('选择教师', '艾尔肯·买买提')
  await press('保存')
  await told('请完善排课的信息')
  await choose('选择学生', '')
  const [plan] = await Promise.all([sent('education.schedule_editCourseAction'), press('保存')])
  const id = expect.stringMatching(/^\d{19}$/)
  expect(plan).toEqual({
    ...{ circulation: 0, close_holiday: 1, max_student: '0', start_date: last },
    ...{ lesson_id: id, room_id: id, teacher_id: id, user_id: id, appoint_student_list: id },
    list: JSON.stringify([
      {
        cut_time: '2',
        name: JSON.parse(plan.list)[0].name,
        start_hours: '18:30',
        end_hours: '20:00',
      },
    ]),
  })
  await told('排课成功')

  await press('我要排课')
  await choose('选择课程', '少儿美术小班')
  await choose('选择教师', '艾尔肯·买买提')
  await chooseDay(last)
  await choose('选择时段', '18:30-20:00')
  await fill({ 授课课时: '1', 建议人数: '8' })
  await choose('上课教室', '狮山 305 瑜伽室')
  await choose('选择学生', '')
  await press('保存')
  await told('老师在该时段已有课程')
  await expect(field('建议人数')).toHaveValue('8')
  await chooseDay(first)
  await loseAnswer(page, /\/router\//)
  await press('保存')
  await told('排课成功')

  await press('下个月')
  await day(`${last.slice(8)} 待上课`).click()
  await expect(lesson).toHaveCount(1)
  await press('下个月')
  await expect(lesson).toHaveCount(0)
  await day('01 待上课').click()
  await expect(lesson).toHaveCount(1)
  await expect(lesson).toContainText(`${first} 18:30 - 20:00`)
})

test('attendance is recorded one by one and for all; a refusal costs nothing', async () => {
  const { page, shown, press, pick, told, sent, answer, lesson, day } = await openTimetable('admin')
  const yesterday = getRealTime(Date.now() - 24 * 60 * 60 * 1000, false).slice(0, 10)
  if (monthOf(yesterday) !== monthOf(today())) await press('上个月')
  await day(`${yesterday.slice(8)} 已完成上课`).click()
  const [reply] = await Promise.all([
    page.waitForResponse((one) => one.request().postData()?.includes('signListByCourseId') ?? false),
    lesson.first().getByRole('button', { name: '查看考勤' }).click(),
  ])
  // Some have no account as consumers.
  const rows = (readJson(await reply.text()) as { data: { list: SignRow[] } }).data.list
  const students = shown.locator('.student')
  const present = shown.getByText('应到')
  const count = rows.length
  await expect(students).toHaveCount(count)

  await press('批量操作')
  await told('请先选择考勤状态')
  await press('请选择')
  await pick('正常签到')
  await press('批量操作')
  await students.first().click()
  await pick('旷课')

  const isSave = /sign_teacherReplaceStudentSignIn/
  await page.route(/\/router\//, (route) =>
    isSave.test(route.request().postData() ?? '')
      ? route.fulfill({ json: { code: 1, msg: '考勤已锁定', data: null } })
      : route.fallback(),
  )
  await press('保存考勤')
  await told('考勤已锁定')
  await page.unroute(/\/router\//)
  await expect(students.first()).toContainText('旷课')
  await page.goBack()
  await answer(/还没有保存/, '取消')

  const [saved] = await Promise.all([sent('education.sign_teacherReplaceStudentSignIn'), press('保存考勤')])
  const id = expect.stringMatching(/^\d+$/)
  expect(saved).toEqual({
    user_id: id,
    course_schedule_id: id,
    list: rows.map(({ user_id, student_id }, at) => ({
      student_user_id: user_id,
      student_id,
      status: at ? 1 : 4,
    })),
  })
  await told('考勤保存成功')
  await expect(present).toHaveText(`应到 ${count}人 ， 实到${count - 1}人`)

  // The lesson is found again by its address.
  await page.reload()
  await expect(present).toHaveText(`应到 ${count}人 ， 实到${count - 1}人`)
  await expect(students.first()).toContainText('旷课')
})

test.each([
  ['where he is', { latitude: 31.3, longitude: 120.62 }],
  ['without a position', undefined],
])('a teacher signs in on site, %s', async (_, place) => {
  const { page, shown, press, told, sent, lesson } = await openTimetable('coach')
  if (place) {
    await page.context().grantPermissions(['geolocation'])
    await page.context().setGeolocation(place)
  }
  // His lesson begins now, whatever the time of day.
  const now = getRealTime(Date.now(), false)
  await page.route(/\/router\//, async (route) => {
    if (!route.request().postData()?.includes('teacherLessonInfoByDate')) return route.fallback()
    const response = await route.fetch()
    const body = (await response.text()).replace(/(?<="start_time":")[^"]+/g, now)
    return route.fulfill({ response, body })
  })
  await press(`${now.slice(8, 10)} 待上课`)
  await expect(lesson).toContainText(now.slice(0, 16))
  await expect(lesson.getByRole('button', { name: '查看考勤' })).toHaveCount(0)

  await press('打卡签到')
  const spot = shown.getByRole('button', { name: '当前定位' })
  await expect(spot).toContainText(place ? '苏州市' : '没有定位')
  const [signed] = await Promise.all([sent('education.sign_teacherSignIn'), press('确认签到')])
  expect(signed).toEqual({
    course_schedule_id: expect.stringMatching(/^\d{19}$/),
    user_id: expect.stringMatching(/^\d{19}$/),
    status: 1,
    lat: place ? expect.closeTo(place.latitude, 1) : '',
    lng: place ? expect.closeTo(place.longitude, 1) : '',
  })
  await told('签到成功')
  await expect(lesson).toContainText('已上课')
  await expect(lesson.getByRole('button', { name: '查看考勤' })).toBeVisible()
})
