/*
 * Creates and edits offline courses through the form and compares the requests it sends with the
 * expected data. `begin` fills in the part that both tests share and returns the actions for the
 * rest. The tests call `sent` before they press the save button and await its result afterwards.
 * Along the way they save incomplete forms, which the app must refuse with a message.
 */
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

/** Opens the form for a new offline course and fills in the fields above the fee package. */
async function begin(username: string, name: string, start?: StartOptions) {
  const stored = await loginStorageOf(username)
  const list = `${inject('app')}/#/microClass/pages/courseManage/offlineCourse/list`
  // `stored` comes last, so it takes precedence over a login in `start`.
  const actions = userActions(await openApp(list, { ...start, stored }))
  const { shown, press, fill, pick, addPicturesButton } = actions
  // Matches just the start of the name, because the button also contains the chosen value, such as
  // the fee package.
  const row = (label: string) => shown.getByRole('button', { name: new RegExp(`^${label}`) })
  const choose = (choice: string) => shown.getByRole('radio', { name: choice, exact: true }).click()

  await press('添加课程')
  await fill({ 课程标题: name })
  await choosePictures(addPicturesButton('课程封面'), '封面')
  await row('课程分类').click()
  await pick('少儿美术')
  await choose('自由课')
  await choose('线下上课')
  await row('学科').click()
  await pick('美术')
  return { ...actions, row, choose }
}

test('lets a teacher create an offline course with a new fee package and edit the course', async () => {
  const name = '暑期陶艺营'
  const { page, shown, rows, row, press, field, fill, expectToast, sent } = await begin('coach', name)
  await expect(shown.getByText('园区湖西校区')).toBeVisible()
  // This teacher's school is fixed, so there's nothing to select, yet the request below must
  // contain a `school_id`.
  await expect(row('选择校区')).toHaveCount(0)
  await fill({ 分佣基数: '200' })
  await press('保存')
  await expectToast('请选择收费套餐')

  await row('收费套餐').click()
  const sheet = page.locator('.form-sheet:visible').last()
  const tap = (button: string) => sheet.getByRole('button', { name: button, exact: true }).click()
  const choice = (text: string) => sheet.getByRole('radio', { name: text })
  await tap('新增收费套餐')
  await sheet.getByLabel('套餐名称').fill('陶艺课时包')
  await choice('课时计费').click()
  await tap('新增规格套餐')
  await tap('新增规格套餐')
  // Two more specifications are added and one is deleted, so together with the initial one, two
  // remain to be filled in.
  await sheet.getByRole('button', { name: '删除' }).last().click()
  for (const [at, [spec, price, hours]] of [
    ['体验', '99', '1'],
    ['全程', '1299', '16'],
  ].entries()) {
    await sheet.getByRole('textbox', { name: '规格名称' }).nth(at).fill(spec!)
    await sheet.getByRole('textbox', { name: '规格总价' }).nth(at).fill(price!)
    await sheet.getByRole('textbox', { name: '课时数量' }).nth(at).fill(hours!)
  }
  // Only the first specification gets a rule for deducting lessons, so saving must fail until the
  // second has one too.
  await choice('考勤动态消课').first().click()
  await tap('保存')
  await expectToast('请完善套餐规格')
  await choice('不需要消课').last().click()
  const added = sent('education.rates_editRates')
  await tap('保存')
  expect(await added).toEqual({
    menu_name: '陶艺课时包',
    take_type: 1,
    status: 1,
    user_id: expect.any(String),
    list: [
      { menu_name_child: '体验', price: '99', class_hours: '1', reduce_class_type: 1 },
      { menu_name_child: '全程', price: '1299', class_hours: '16', reduce_class_type: 2 },
    ],
  })
  await choice('陶艺课时包').click()

  const saved = sent('education.lesson_editGoodsLessonInfo')
  await press('保存')
  const course = await saved
  expect(course).toEqual({
    name,
    image_list: expect.stringMatching(/^http[^,]+$/),
    cate_id: expect.any(String),
    subject_id: expect.any(String),
    general: '',
    lesson_type: 4,
    usage_type: 1,
    school_id: expect.any(String),
    rates_id: expect.any(String),
    commisson_base_amount: '200',
    sort_val: 255,
    if_show: 1,
    user_id: expect.any(String),
  })

  await rows.filter({ hasText: name }).getByRole('button', { name: '编辑' }).click()
  await expect(field('分佣基数')).toHaveValue('200')
  await expect(row('收费套餐')).toContainText('陶艺课时包')
  await fill({ 排序设置: '0' })
  const corrected = sent('education.lesson_editGoodsLessonInfo')
  await press('保存')
  // The sort value 0 must be sent as entered and not be replaced by the default 255. Everything
  // else has to come back unchanged from the stored course.
  expect(await corrected).toEqual({ ...course, id: expect.any(String), sort_val: '0' })
  await expectToast('操作成功')
})

test('adds an offline course only once if the response is lost', async () => {
  const name = '亲子扎染体验'
  const { page, rows, row, choose, press, pick, field, fill, expectToast, sent } = await begin(
    'principal',
    name,
    {
      expected: lostAnswerError,
    },
  )
  await row('收费套餐').click()
  await page.locator('.form-sheet:visible').getByRole('radio', { name: '小班课时包' }).click()
  await choose('校区课程')
  await press('保存')
  await expectToast('请选择所属校区')
  await row('选择校区').click()
  await pick('观前校区')
  await choose('平台课程')

  const saved = sent('education.lesson_editGoodsLessonInfo')
  await loseNextAnswer(page, /php\/router\/admin/)
  await press('保存')
  // A school was chosen above, but it must not be sent with a platform course.
  expect(await saved).not.toHaveProperty('school_id')
  await expectToast('操作成功')
  const written = rows.filter({ hasText: name })
  // The server stored the course although the app got no answer. A second row would mean that the
  // course was sent again as a new one.
  await expect(written).toHaveCount(1)
  await written.getByRole('button', { name: '编辑' }).click()
  await expect(field('课程标题')).toHaveValue(name)
  await fill({ 课程标题: '亲子蓝染体验' })
  await press('保存')
  await expect(rows.filter({ hasText: '亲子蓝染体验' })).toHaveCount(1)
})
