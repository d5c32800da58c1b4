/*
 * Checks who may see and edit teacher profiles: an assistant, an administrator and the teachers
 * themselves. openAs opens any route with the stored login of a user, and the tests compare the
 * form, the list and the requests. A profile is saved through two requests, a basic one and an
 * extended one, and the tests check that the second waits for the success of the first.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const openAs = async (username: string, route: string) =>
  userActions(await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf(username) }))

test("lets an assistant edit a teacher's profile and recommended courses", async () => {
  const { page, shown, rows, press, field, fill, expectToast, sent } = await openAs(
    'tutor',
    'microClass/pages/teacherManage/list',
  )
  // The locator is evaluated anew at each use, so it still finds the first row after the name has
  // changed.
  const teacher = rows.first()
  const edit = () => teacher.getByRole('button', { name: '编辑' }).click()
  const courses = shown.getByRole('button', { name: /^推荐课程/ })
  const sheet = page.locator('.form-sheet:visible')
  /** Selects the first course, or removes it if it is already selected. */
  async function tapCourses() {
    await courses.click()
    // The pattern covers the button in both states, so the same tap first adds the course and
    // later removes it.
    await sheet
      .getByRole('button', { name: /^(已)?添加/ })
      .first()
      .click()
    await sheet.getByRole('button', { name: '关闭' }).click()
    // The sheet has to be gone before the test continues with the form beneath it.
    await expect(sheet).toHaveCount(0)
  }

  await edit()
  await fill({ 教师名称: '', 擅长疗法: '色彩疗愈' })
  await press('提交保存')
  await expectToast('请输入老师名称')
  await fill({ 教师名称: '赵敏老师' })
  await shown.getByRole('radio', { name: '下线' }).click()
  await tapCourses()
  await expect(courses).toContainText('已选择1个课程')

  const refusal = { code: 1, msg: '教师资料正在审核，暂不能修改', data: null }
  const calls: string[] = []
  // Records the name of each editing call. Other requests leave an empty text, which is filtered
  // out before the comparison.
  page.on('request', (request) => calls.push(/teacher_edit\w+/.exec(request.postData() ?? '')?.[0] ?? ''))
  await page.route(/php\/router\/admin/, (route) =>
    route.request().postData()?.includes('teacher_edit')
      ? route.fulfill({ json: refusal })
      : route.fallback(),
  )
  await press('提交保存')
  await expectToast(refusal.msg)
  await page.unrouteAll()
  // After the refusal of the basic data, the extended data must not be sent.
  expect(calls.filter(Boolean)).toEqual(['teacher_editTeacher'])

  // Both waits start before the tap, since one save triggers both requests.
  const [saved, extended] = [
    sent('education.teacher_editTeacher'),
    sent('education.teacher_editTeacherExtend'),
  ]
  await press('提交保存')
  // Going offline is stored as -2. The course ids consist of digits only, so exactly one course is
  // selected.
  expect(await saved).toMatchObject({
    name: '赵敏老师',
    work_status: -2,
    recommend_lesson_ids: expect.stringMatching(/^\d+$/),
  })
  expect(await extended).toMatchObject({ adept_treat: '色彩疗愈' })
  // Fields that the user hasn't touched are left out of the request.
  expect(await extended).not.toHaveProperty('consult_style')
  await expect(teacher).toContainText(/赵敏老师\s*下线/)

  await edit()
  await expect(field('擅长疗法')).toHaveValue('色彩疗愈')
  await tapCourses()
  await fill({ 擅长疗法: '' })
  await press('提交保存')
  await expectToast('操作成功')
  // Reopening the form shows that emptied values are really saved and don't fall back to the
  // earlier ones.
  await edit()
  await expect(courses).toContainText('请选择')
  await expect(field('擅长疗法')).toHaveValue('')
})

test('shows all teachers to an administrator, but only the assigned ones to an assistant', async () => {
  const list = 'microClass/pages/teacherManage/list'
  for (const [username, count] of [
    ['tutor', 0],
    ['admin', 1],
  ] as const) {
    const { rows } = await openAs(username, list)
    // This teacher is visible to both users, so the row proves that the list has loaded before the
    // absence of the other one is checked.
    await expect(rows.filter({ hasText: '宋雨薇' })).toHaveCount(1)
    await expect(rows.filter({ hasText: '冯思远' })).toHaveCount(count)
  }
})

test('lets a teacher edit their own profile', async () => {
  const { page, shown, press, fill, expectToast, sent } = await openAs(
    'coach',
    'microClass/pages/teacherManage/editInfo',
  )
  await fill({ 身份证号: '32050519900307888X' })
  const saved = sent('education.teacher_editTeacherExtend')
  await press('提交保存')
  await expectToast('操作成功')
  expect(await saved).toMatchObject({ card_num: '32050519900307888X' })
  await expect(shown.getByRole('heading', { name: '个人资料' })).toBeVisible()
  // The identity number may be sent to the back end, but must not remain in the browser's local
  // storage.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('32050519900307888X')
})
