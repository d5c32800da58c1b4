/*
 * Covers the student list and what can be opened from it: health files, notes, assignments and a
 * teacher's view of orders, lessons and reports. openStudents signs a user in and adds find, which
 * narrows the list to one student, and tap, which works on the sheet opened last. Tests about
 * simultaneous edits either open two sessions or write to the back end directly, between the
 * moment a form is loaded and the moment it is saved.
 */
import { inject, test } from 'vitest'
import { uploadPictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const place = 'microClass/pages/educationalAdmin/student'
const name = '王建国'
const fileId = '1688538000000000018'

async function openStudents(user: string) {
  const actions = userActions(
    await openApp(`${inject('app')}/#/${place}/list`, { stored: await loginStorageOf(user) }),
  )
  return {
    ...actions,
    // The text must match exactly one student. Waiting for the single row also ensures that later
    // taps don't hit the unfiltered list.
    async find(text: string) {
      await actions.fill({ 请输入关键词进行搜索: text })
      await actions.press('搜索')
      await expect(actions.rows).toHaveCount(1)
    },
    /** Taps a button on the open sheet. */
    tap: (button: string) => actions.page.getByRole('button', { name: button, exact: true }).last().click(),
  }
}

type Students = Awaited<ReturnType<typeof openStudents>>

/**
 * The options are stored as JSON text within the field, so enums('白水') gives
 * '[{"value":"白水","score":1}]'.
 */
const enums = (...values: string[]) => JSON.stringify(values.map((value) => ({ value, score: 1 })))
const taste = {
  name: '饮食口味',
  code: 'taste',
  type: 4,
  enums: enums('清淡', '偏咸', '偏甜'),
  necessary: true,
}
const drink = { name: '常喝', code: 'drink', type: 4, enums: enums('白水', '咖啡', '豆浆') }
/**
 * This question is required, but it belongs to a section that the form must not show. Saving has
 * to work without an answer to it and keep whatever is stored.
 */
const allergy = { name: '过敏史', code: 'allergy', type: 1, enums: '[]', necessary: true }
const posture = { name: '体态照片', code: 'posture', type: 6, enums: '[]' }
const sport = { name: '每周运动次数', code: 'sport', type: 2, enums: '[]' }

/** Sections of a health file. The answers have different formats, e.g. lists as JSON text or separated by commas. */
const sections = (drinks: string, allergies: string, times: unknown) => [
  {
    name: '生活习惯',
    shopperFill: true,
    fileFields: [
      { ...taste, value: '["清淡","偏甜"]' },
      { ...drink, value: drinks },
      {
        ...posture,
        value: '["data:image/gif;base64,R0lGODlhAQABAAAAACw=","data:image/gif;base64,R0lGODlhAQABAAAAADs="]',
      },
      { ...sport, value: times },
    ],
  },
  { name: '健康状况', shopperFill: false, fileFields: [{ ...allergy, value: allergies }] },
]

test("keeps answers that a colleague enters while the user edits a student's health file", async () => {
  const { page, shown, rows, field, press, fill, expectToast, find } = await openStudents('admin')
  // Plays the part of the colleague by writing to the back end without using the form. Only the
  // given fields and the file id are sent.
  const change = (file: object) =>
    page.evaluate(
      async (body) => {
        // The code runs inside the page, where the access token is available. Values from the test
        // can only reach it as the serialized argument.
        const authorization = `Bearer ${localStorage.CLOUD_ACCESS_TOKEN}`
        const headers = { authorization, 'content-type': 'application/json' }
        await fetch('/health-service/customerFile/modifyFile', { method: 'POST', headers, body })
      },
      JSON.stringify({ id: fileId, ...file }),
    )
  // Waits for the request of the form. The address used by change ends differently, so the
  // colleague's writes are not mistaken for it.
  const saved = async () => {
    const saving = page.waitForRequest((request) => request.url().endsWith('/api/customerFile/modifyFile'))
    await press('修改学员信息')
    return (await saving).postDataJSON()
  }

  // The starting point mixes the formats: the tastes are a JSON list, the drinks are separated by
  // commas, and the number of exercise sessions is a number.
  await change({ nickname: '老王', height: '165', fileCombos: sections('白水,咖啡', '', 2) })
  await find(name)
  await press('编辑档案')
  await expect(field('姓名')).toHaveValue('老王')
  const box = (option: string) => shown.getByRole('checkbox', { name: option })
  // Both formats must lead to ticked boxes.
  for (const option of ['清淡', '偏甜', '白水', '咖啡']) await expect(box(option)).toBeChecked()
  // The question about allergies isn't meant for schools.
  await expect(shown.getByText('过敏史')).toHaveCount(0)

  // Unticking both answers leaves a required question empty, which has to stop the save. They are
  // ticked again afterwards.
  await box('清淡').click()
  await box('偏甜').click()
  await press('修改学员信息')
  await expectToast('请输入饮食口味')
  await box('清淡').click()
  await box('偏甜').click()
  await box('豆浆').click()
  await fill({ 身高: '166' })
  // The form is already open when the colleague adds the pollen allergy. The drinks in this write
  // still lack the soy milk that the user has just ticked.
  await change({ fileCombos: sections('白水,咖啡', '花粉', 2) })
  const file = await saved()
  // The result has to join both sides: soy milk and the height of 166 from the form, the allergy
  // from the colleague. The tastes were ticked anew and come back separated by commas, whereas the
  // untouched pictures keep their JSON text. The number 2 is sent as the text '2'.
  expect(file).toEqual({
    id: fileId,
    ...{ nickname: '老王', realName: name, fileName: '基本档案', self: 0 },
    ...{ height: '166', weight: file.weight, sex: file.sex, birthday: file.birthday, phone: file.phone },
    avatar: expect.stringContaining('/sandbox/pictures/'),
    templateCode: expect.any(String),
    fileCombos: sections('白水,咖啡,豆浆', '花粉', '2').map((section) => ({
      ...section,
      fileFields: section.fileFields.map((one) =>
        one.code === 'taste' ? { ...one, value: '清淡,偏甜' } : one,
      ),
    })),
  })
  await expectToast('编辑学员信息成功')

  await press('编辑档案')
  await fill({ 姓名: '王建业' })
  // Changing the name sets both name fields. The height shows that the previous save was kept.
  expect(await saved()).toMatchObject({ nickname: '王建业', realName: '王建业', height: '166' })
  await find('王建业')
  await expect(rows).toContainText('王建业')
})

test('shows both notes about a student if two users write one at the same time', async () => {
  const teacher = await openStudents('coach')
  const assistant = await openStudents('tutor')
  const note = ({ page }: Students) => page.getByRole('textbox', { name: '备注', exact: true })
  // Both sheets are opened before anyone saves, so neither user has seen the other's note.
  for (const phone of [teacher, assistant]) {
    await phone.find('于洋')
    await phone.press('备注')
  }
  await note(teacher).fill('对花粉过敏')
  await uploadPictures(teacher.page.getByRole('button', { name: '选择图片' }), 'leave')
  await note(assistant).fill('周三请假')
  await teacher.tap('确认提交')
  await teacher.expectToast('设置成功')
  // The second save is held back once. The sheet then shows the teacher's note above the
  // assistant's and includes the teacher's picture, and only a second confirmation stores the
  // combination.
  await assistant.tap('确认提交')
  await assistant.expectToast('请核对后重新提交')
  await expect(note(assistant)).toHaveValue('对花粉过敏\n周三请假')
  await expect(assistant.page.getByRole('button', { name: '删除' })).toHaveCount(1)
  await assistant.tap('确认提交')
  await assistant.expectToast('设置成功')
})

test('saves a note about a student and assigns the student to a teacher', async () => {
  const { page, rows, press, pick, expectToast, answer, sent, find, tap, tapBesideSheet } =
    await openStudents('admin')
  await find(name)
  // The wait begins before the tap, because opening the sheet already sends this request.
  const asked = sent('education.student_managerStudentList')
  await press('备注')
  // The student is searched by name, because a school can have thousands of students.
  expect(await asked).toMatchObject({ name })
  await tap('确认提交')
  await expectToast('请输入备注')
  await page.getByRole('textbox', { name: '备注', exact: true }).fill('周三改上晚课')
  await tapBesideSheet()
  // Closing is cancelled, so the text must survive and appear in the request below.
  await answer('还没有保存', '取消')
  await uploadPictures(page.getByRole('button', { name: '选择图片' }), 'leave')
  const [note] = await Promise.all([sent('education.student_editStudentInfo'), tap('确认提交')])
  // The picture address may not contain a comma, so a joined list of several addresses would fail.
  expect(note).toEqual({
    id: expect.stringMatching(/^\d{19}$/),
    remark: '周三改上晚课',
    image_remark: expect.stringMatching(/^http[^,]+$/),
  })
  await expectToast('设置成功')
  await press('备注')
  await expect(page.getByRole('textbox', { name: '备注', exact: true })).toHaveValue('周三改上晚课')
  await expect(page.getByRole('button', { name: '删除' })).toHaveCount(1)
  await tapBesideSheet()

  await press('修改指派')
  await tap('确认指派')
  await expectToast('指派的助理不能为空')
  // The name of the button consists of its label and its placeholder, and tap compares it exactly.
  await tap('助理 选择助理')
  await pick('苏晓棠')
  await tap('老师 选择老师')
  await pick('宋雨薇')
  const refuse = { code: 1, msg: '教师课时已满', data: null }
  // Only the assignment is refused. Other requests that match the pattern fall through to their
  // normal handling.
  await page.route(/\/router\//, (route) =>
    route.request().postData()?.includes('allocate_action')
      ? route.fulfill({ json: refuse })
      : route.fallback(),
  )
  await tap('确认指派')
  await expectToast('接口异常')
  // The refusal would apply to each further attempt, so it has to be removed before the next tap.
  await page.unroute(/\/router\//)
  const [assignment] = await Promise.all([sent('education.allocate_actionByTeacher'), tap('确认指派')])
  // Teachers and assistants go into separate lists, and only the assistant has a contact id. The
  // student id must be the one that the note was saved under.
  expect(assignment).toEqual({
    student_id: note.id,
    school_id: expect.any(String),
    teacher_id_list: [{ id: expect.any(String), name: '宋雨薇' }],
    other_teacher_id: [{ id: expect.any(String), name: '苏晓棠', contact_id: 'contact-tutor' }],
  })
  await expectToast('指派成功')

  await press('筛选')
  // The student isn't assigned to this teacher, so the filter leaves no row. Choosing all teachers
  // brings back the one row of the search.
  await pick('季明轩')
  await expect(rows).toHaveCount(0)
  await press('筛选')
  await pick('全部老师')
  await expect(rows).toHaveCount(1)
})

test('shows a teacher the orders, lessons and health reports of a student', async () => {
  const { page, shown, rows, press, tab, sent } = await openStudents('coach')
  // Waiting for a row first gives meaning to the next check, which would also pass on a page that
  // is still empty.
  await expect(rows.first()).toBeVisible()
  await expect(shown.getByRole('button', { name: '修改指派' })).toHaveCount(0)
  await rows.first().getByRole('button', { name: '编号' }).click()
  await expect(shown.getByText('出生年月')).toBeVisible()

  await tab('报名记录')
  await expect(rows.first()).toContainText('课时')
  await shown.getByRole('radio', { name: '待付款' }).click()
  await expect(rows.first()).toContainText('待支付')

  await tab('课程表')
  await expect(shown.locator('.display')).toContainText('剩余课时')
  const [asked] = await Promise.all([sent('education.schedule_appointList'), press('下个月')])
  // The month has no leading zero, but the first day has one. February, for example, runs from
  // 2-01 to 2-28 or 2-29.
  expect(asked).toMatchObject({
    bg_date: expect.stringMatching(/^\d{4}-[1-9]\d?-01$/),
    end_date: expect.stringMatching(/^\d{4}-[1-9]\d?-(28|29|30|31)$/),
  })

  await tab('测评列表')
  const report = rows.filter({ hasText: '测评状态:轻度' }).first()
  await expect(report).toContainText('四周后复测')
  // The wait for the download is set up before the click that starts it.
  const saved = page.waitForEvent('download')
  await report.getByRole('button').click()
  await saved
  await tab('用户动态')
  await expect(rows.first()).toContainText('按建议晚上十点半上床')
  // No message may be showing after the tour through the tabs.
  await expect(page.locator('.toast')).toHaveCount(0)
})
