/*
 * Drives the app in a real browser to check how online courses are added, edited, approved and
 * shelved, for single courses and for series. Each test starts at openList, which signs a user in
 * and returns the page actions together with locators for that list, and write fills in the shared
 * part of the form. The tests then save and compare both the visible result and the request
 * bodies. A save involves two calls, one for the goods and one for the lesson, so several tests
 * check what happens when one of them is refused or unanswered. A request has to be awaited before
 * the tap that causes it.
 */
import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import { decideInOffice } from '../decideInOffice'

setUpTestBrowser()

/**
 * The keys are the names the tests use, the values the matching part of the route. openList
 * accepts only these keys.
 */
const lists = { 单课: 'singleCourse', 系列课: 'seriesCourse' }

/**
 * Each call opens its own page with the stored login of the given user, so a test can call it
 * twice to act as two users.
 */
async function openList(kind: keyof typeof lists, user = 'principal') {
  const address = `${inject('app')}/#/microClass/pages/courseManage/onlineCourse/${lists[kind]}/list`
  const page = await openApp(address, { stored: await loginStorageOf(user), expected: lostAnswerError })
  const actions = userActions(page)
  const course = (name: string) => actions.rows.filter({ hasText: name })
  return { ...actions, course, shelf: (name: string) => actions.shown.getByRole('radio', { name }).click() }
}

type Hands = Awaited<ReturnType<typeof openList>>

/** Fills in the fields that every online course requires. */
async function write({ press, pick, fill, addPicturesButton, shown }: Hands, name: string) {
  await press('添加课程')
  await fill({ 课程标题: name, 销售价: '29.9', 课程学分: '2' })
  // The upload has to finish before the form is saved. The picture must be visible and the veil
  // over it gone before the next step.
  await choosePictures(addPicturesButton('课程封面'), '封面')
  await expect(shown.locator('.up img')).toBeVisible()
  await expect(shown.locator('.up .veil')).toHaveCount(0)
  // Each button opens a list in which pick taps the choice. The const assertion keeps the entries
  // as pairs, so both parts are known to be strings.
  for (const [row, choice] of [
    ['课程分类', '插花茶艺'],
    ['学科', '美术'],
    ['课程老师', '宋雨薇'],
  ] as const) {
    await shown.getByRole('button', { name: row }).click()
    await pick(choice)
  }
}

/**
 * The wait for the file chooser starts before the click, because the event would be missed if it
 * fired before anyone listened.
 */
async function choose(button: Locator, name: string, mimeType: string) {
  const [chooser] = await Promise.all([button.page().waitForEvent('filechooser'), button.click()])
  await chooser.setFiles({ name, mimeType, buffer: Buffer.from('…') })
}

/**
 * Ids have nineteen digits, more than a JavaScript number can hold exactly, so they must stay
 * strings. A number would not match here.
 */
const someId = expect.stringMatching(/^\d{19}$/)
const someFile = expect.stringMatching(/^http.+\/\w+/)

test('puts a new online course on the shelf once the course is approved', async () => {
  const actions = await openList('单课')
  const { page, shown, press, fill, field, expectToast, sent, course, shelf, answer, back } = actions
  await write(actions, '一花一叶')
  await press('保存')
  await expectToast('请上传课程视频')
  await choose(shown.getByRole('button', { name: '上传视频' }), '插花.mp4', 'video/mp4')
  await shown.getByText('已上传').waitFor()
  await choose(shown.getByRole('button', { name: '上传', exact: true }), '花材.pdf', 'application/pdf')
  await shown.getByText('花材.pdf').waitFor()
  // The commission base of 2990 is deliberately far above the price of 29.9, which triggers the
  // question answered below. Cancelling it keeps the form open for the correction to 0.
  await fill({ 试看设置: '3', 分佣基数: '2990' })
  await press('保存')
  await answer('分佣基数2990元远高于价格29.9元', '取消')
  await fill({ 分佣基数: '0' })

  const refusal = { code: 1, msg: '商品名称包含敏感词', data: null }
  // The refusal applies to a single request, so the second attempt further down reaches the back
  // end.
  await page.route('**/mall/goodsspu/add', (route) => route.fulfill({ json: refusal }), { times: 1 })
  // Collects the method names in all request bodies from here on. Requests without a body yield
  // undefined.
  const methods: string[] = []
  page.on('request', (one) => methods.push(one.postDataJSON()?.method))
  await press('保存')
  await expectToast('商品名称包含敏感词')
  // If the goods are refused, the lesson must not be saved either, or there would be a course
  // without goods.
  expect(methods).not.toContain('education.lesson_editLessonInfo')

  // Both waits are set up before the tap, since one save sends the two requests in succession.
  const selling = page.waitForRequest('**/mall/goodsspu/add')
  const saving = sent('education.lesson_editLessonInfo')
  await press('保存')
  // The picture address and the teacher id of the goods request are reused below, to check that
  // the lesson request carries the same values.
  const cover = (await selling).postDataJSON().picUrls[0]
  expect((await selling).postDataJSON()).toEqual({
    id: '',
    name: '一花一叶',
    goodsType: 2,
    specType: 0,
    skus: [{ salesPrice: '29.9', marketPrice: '29.9', enable: 1 }],
    picUrls: [someFile],
    teacherId: someId,
  })
  expect(await saving).toEqual({
    name: '一花一叶',
    image_list: cover,
    cate_id: someId,
    subject_id: someId,
    teacher_id: (await selling).postDataJSON().teacherId,
    general: '',
    price: '29.9',
    mark_price: '29.9',
    give_grade: '2',
    exh_type: 3,
    video_url: someFile,
    free_time: '3',
    label_list: [{ name: '花材.pdf', url: someFile }],
    sort_val: 255,
    commisson_base_amount: '0',
    merchant_id: someId,
    user_id: someId,
    status: -1,
    if_show: -1,
    if_more: -1,
  })

  await expect(course('一花一叶')).toContainText('已提交审核，通过后可上架')
  // A course that still awaits approval can't be put on the shelf, so its row has no such button.
  await expect(course('一花一叶').getByRole('button', { name: '上架' })).toHaveCount(0)
  await decideInOffice(page, '通过')
  // The list was loaded before the approval. Going to the other shelf and back comes first, then
  // the button is expected.
  await shelf('上架区')
  await shelf('下架区')
  await course('一花一叶').getByRole('button', { name: '上架' }).click()
  await expect(course('一花一叶')).toHaveCount(0)
  await shelf('上架区')
  await expect(course('一花一叶')).toContainText('29.9')

  await course('一花一叶').getByRole('button', { name: '编辑' }).click()
  await fill({ 销售价: '39.9' })
  await press('保存')
  await answer('保存后课程会下架')
  // The lesson now costs 39.9 but the goods still sell at 29.9. This answer leads back to a form
  // that shows the price of the goods.
  await answer('仍按原价出售：￥29.9', '修改商品价格')
  await expect(field('销售价')).toHaveValue('29.9')
  await back()
  await decideInOffice(page, '通过')
  await shelf('下架区')
  await course('一花一叶').getByRole('button', { name: '上架' }).click()
  await answer('仍按原价出售：￥29.9', '知道了')
  await expectToast('操作成功')
})

/**
 * Lets the back end handle a request, but drops its response and all later requests. Returns a function that restores the
 * connection.
 */
async function loseAnswers(page: Page, method: string) {
  // Once this is set, every matching request is aborted, including a repetition of the request
  // whose response was lost.
  let isCut = false
  await page.route(/\/php\/|\/mall\//, async (route) => {
    // The name may be part of the address, as with goodsspu/add, or of the body, as with
    // lesson_editLessonInfo, so both are searched.
    const isMeant = (route.request().url() + route.request().postData()).includes(method)
    // Fetching without fulfilling lets the back end do its work while the page learns nothing of
    // the result.
    if (!isCut && isMeant) await route.fetch()
    isCut ||= isMeant
    await (isCut ? route.abort() : route.continue())
  })
  return () => page.unrouteAll()
}

test('adds a course series only once if the responses are lost', async () => {
  const actions = await openList('系列课')
  const { page, shown, press, fill, sent, course, answer } = actions
  await write(actions, '二十四节气茶席')
  await expect(shown.getByText('课程内容')).toHaveCount(0)
  const made: string[] = []
  page.on('request', (one) => /goodsspu\/add$/.test(one.url()) && made.push(one.postData()!))

  // The first round loses the response to the goods request, the second the response to the lesson
  // request. With the save after the loop that makes three attempts, yet only one request to add
  // goods may be sent.
  for (const method of ['goodsspu/add', 'lesson_editLessonInfo']) {
    const reconnect = await loseAnswers(page, method)
    await press('保存')
    await answer('没有收到答复')
    await reconnect()
  }
  await fill({ 课程简介: '茶与时节', 销售价: '39' })
  const saving = sent('education.lesson_editLessonInfo')
  await press('保存')
  // The id shows that the last attempt updates the lesson which the second round created, instead
  // of adding another one.
  expect(await saving).toMatchObject({
    id: someId,
    if_more: 1,
    exh_type: 3,
    price: '39',
    general: '茶与时节',
  })
  expect(made).toHaveLength(1)
  // The goods were created at 29.9 in the first round, so the price of 39 entered later differs
  // from theirs.
  await answer('仍按原价出售：￥29.9', '知道了')

  await expect(course('二十四节气茶席')).toHaveCount(1)
  await expect(course('二十四节气茶席')).toContainText('39')
})

test('keeps the unchanged fields of an edited course, even after a page reload', async () => {
  const { page, shown, press, fill, field, sent, course, shelf } = await openList('单课')
  // Saving an unchanged course must not take the course off the shelf, even if the user has changed the price and restored it.
  await course('刘海修剪').getByRole('button', { name: '编辑' }).click()
  // The form is filled in after it opens. Reading the price earlier could return an empty text,
  // which would then be "restored".
  await expect(field('销售价')).not.toHaveValue('')
  const price = await field('销售价').inputValue()
  await fill({ 销售价: '59' })
  await fill({ 销售价: price })
  await press('保存')
  await shelf('下架区')
  // This row proves that the list has loaded. Without it, the check for an absent course could
  // pass on an empty list.
  await expect(course('社群接龙')).toBeVisible()
  await expect(course('刘海修剪')).toHaveCount(0)
  await course('社群接龙').getByRole('button', { name: '编辑' }).click()
  await expect(field('虚拟销量')).not.toHaveValue('')
  await page.reload()
  await expect(field('课程标题')).toHaveValue(/^社群接龙/)
  await expect(shown.getByText('已上传')).toBeVisible()
  await fill({ 虚拟销量: '', 排序设置: '0' })
  const saving = sent('education.lesson_editLessonInfo')
  await press('保存')
  // Untouched fields keep the type they were loaded with, so the price is the number 99, while the
  // sort value typed by the user is the text '0'. The emptied sales field is sent as the number 0.
  expect(await saving).toMatchObject({
    id: someId,
    price: 99,
    sort_val: '0',
    virtual_num: 0,
    video_url: someFile,
    status: -1,
  })
})

test('keeps the changes of two users who edit the same course', async () => {
  const phones = [await openList('单课', 'principal'), await openList('单课', 'admin')] as const
  const [owner, colleague] = phones
  const edit = ({ course }: Hands) => course('刘海修剪').getByRole('button', { name: '编辑' }).click()
  // Both lists must be loaded before the first edit, so that the colleague really holds an old
  // version.
  for (const actions of phones) await expect(actions.course('刘海修剪')).toBeVisible()

  await edit(owner)
  await owner.fill({ 销售价: '59' })
  await owner.press('保存')
  await owner.answer('保存后课程会下架')
  await owner.expectToast('已提交审核，通过后可上架')
  // The colleague's list still contains the old version of the course.
  await edit(colleague)
  // The form shows 59 although the list was loaded before that change, so the current course is
  // fetched when the form opens.
  await expect(colleague.field('销售价')).toHaveValue('59')

  await owner.shelf('下架区')
  await edit(owner)
  await owner.fill({ 课程标题: '刘海修剪四步法' })
  await owner.press('保存')
  await expect(owner.course('刘海修剪四步法')).toBeVisible()
  // This form has been open since before the owner renamed the course. The request must combine
  // the new title with the colleague's own change to the description.
  await colleague.fill({ 课程简介: '在家也能修' })
  const saving = colleague.sent('education.lesson_editLessonInfo')
  await colleague.press('保存')
  expect(await saving).toMatchObject({ name: '刘海修剪四步法', price: '59', general: '在家也能修' })
})
