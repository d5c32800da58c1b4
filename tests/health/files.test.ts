/*
 * Checks creating, editing and completing health files by comparing what the app posts with what
 * the user entered. The tests call openPage to log in as the owner and get user actions plus two
 * helpers, one for option rows and one that waits for a POST. Most of them walk through the
 * creation steps with chooseOther, while the editing tests replace the stored file with a prepared
 * one. Lost and refused answers are simulated through routes, which have to be in place before the
 * request they affect.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  lostAnswerError,
  loseNextAnswer,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'

setUpTestBrowser()

/**
 * The optional pattern names errors that the test provokes on purpose and passes to openApp as
 * expected.
 */
async function openPage(route: string, expected?: RegExp) {
  const page = await openApp(`${inject('app')}/#/${route}`, {
    stored: await loginStorageOf('owner'),
    expected,
  })
  // Compares the end of the path only, so host, prefix and query don't matter, and skips other
  // methods on the same path. Call it before the press that sends the request, because it doesn't
  // see requests already sent.
  const posted = (end: string) =>
    page.waitForRequest((one) => one.method() === 'POST' && new URL(one.url()).pathname.endsWith(end))
  const actions = userActions(page)
  /** Opens the options of a form row. */
  const choose = (row: string) => actions.shown.getByRole('button', { name: RegExp(`^${row}`) }).click()
  return { ...actions, choose, posted }
}

/** Selects another person as the owner of the file and uploads the required picture. */
async function chooseOther(page: Page) {
  const owners = page.getByRole('dialog', { name: '请选择档案归属' })
  // Selecting this radio button is what asks for the picture, so the click is left to
  // choosePictures.
  await choosePictures(owners.getByRole('radio', { name: '为他人建档' }), 'face')
  // The button counts as checked only after the picture has been handled, so going on earlier
  // could leave the owner unselected.
  await owners.getByRole('radio', { checked: true }).waitFor()
  await owners.getByRole('button', { name: '下一步' }).click()
}

test('creates a health file for a customer even if the response is lost, and then edits the file', async () => {
  const actions = await openPage('healthPackage/pages/addProfile/step?isExitSelf=0', lostAnswerError)
  const { page, shown, press, expectToast, fill, pick, turnWheels, choose, posted, addPicturesButton } =
    actions
  const asked: string[] = []
  // Starts recording before the form is submitted, so that the test can later prove that certain
  // requests were never made.
  page.on('request', (one) => asked.push(new URL(one.url()).pathname))

  await press('下一步')
  await expectToast('请选择档案类型')
  await press('体质调理档案')
  await press('下一步')
  await chooseOther(page)

  // This phone number has ten digits, one fewer than a mobile number needs, and leads to the third
  // message below.
  await fill({ 体重: '52.5', 手机号码: '1390000778' })
  await press('提交完成')
  await expectToast('请选择您的生日')
  // The toast shows a single problem, while the form marks all of them. The array requires exactly
  // these three messages in this order.
  await expect(shown.getByRole('alert')).toHaveText(['请输入姓名', '请选择您的生日', '手机号码有误'])
  // An empty phone number is accepted, unlike a malformed one, and is what keeps the app from
  // looking for an account.
  await fill({ '姓名:': '许诺', 手机号码: '' })
  await choose('生日')
  await turnWheels('2000')
  await choose('睡眠情况')
  await pick('易醒')
  // The tastes are ticked in the opposite order to the one expected in the posted answer, 清淡,偏甜,
  // so the order of the taps must not matter.
  for (const taste of ['偏甜', '清淡']) await shown.getByRole('checkbox', { name: taste }).click()
  await choosePictures(addPicturesButton('体检报告照片'), 'one', 'two')
  // Both pictures must have arrived and no status may be left, since their addresses are part of
  // the posted file.
  await expect(shown.locator('.up img')).toHaveCount(2)
  await expect(shown.getByRole('status')).toHaveCount(0)

  // The file is created, but the response is lost. The file has no phone number, so the app must not search for an account.
  await loseNextAnswer(page, '**/customerFile/createFile')
  // The waiting starts before the press. The request can still be read although its answer never
  // arrives.
  const creation = posted('/customerFile/createFile')
  await press('提交完成')
  const { fileCombos, ...basics } = (await creation).postDataJSON()
  await shown.getByText('恭喜建档成功').waitFor()
  // No path of an account search or account creation may have been requested up to this point.
  expect(asked.filter((path) => /users\/search|userinfo\/add/.test(path))).toEqual([])
  const stored = expect.stringMatching(/^http\S+\.svg$/)
  // Compares the whole object, so an additional field would fail too. The birthday is 1 January,
  // so the difference between the years is the right age on every day: in 2030 it gives 30.
  expect(basics).toEqual({
    userId: expect.any(String),
    nickname: expect.any(String),
    fileName: '基本档案',
    shopId: '',
    realName: '许诺',
    sex: '2',
    birthday: '2000-01-01',
    age: new Date().getFullYear() - 2000,
    height: '',
    weight: '52.5',
    phone: '',
    avatar: stored,
    remark: '',
    self: 0,
    templateCode: 'constitution',
  })
  // Flattens the groups into pairs of name and value, so the answers can be compared by name
  // regardless of the group they are in.
  const answers = fileCombos.flatMap((combo: { fileFields: { name: string; value: string }[] }) =>
    combo.fileFields.map(({ name, value }) => [name, value]),
  )
  // The pictures are taken out because their value is a JSON array inside a string, while the
  // other answers are plain text.
  const { 体检报告照片: pictures, ...others } = Object.fromEntries(answers)
  expect(JSON.parse(pictures)).toEqual([stored, stored])
  expect(others).toEqual({
    睡眠情况: '易醒',
    饮食口味: '清淡,偏甜',
    每周运动次数: '',
    过敏史: '',
    最近体检日期: '',
  })

  await press('前往查看档案')
  await press('修改')
  await fill({ 身高: '165' })
  const change = posted('/customerFile/modifyFile')
  await press('提交完成')
  const { fileCombos: kept, ...changed } = (await change).postDataJSON()
  // These values replace those of the creation, because they are spread after basics: the file now
  // has an id, and its userId is sent as null.
  const given = { id: expect.any(String), userId: null, shopId: expect.any(String) }
  expect(changed).toMatchObject({ ...basics, ...given, height: '165', templateCode: null })
  // An edit sends the complete answers again, so changing the height must leave all of them as
  // they were.
  expect(kept).toEqual(fileCombos)
  await shown.getByText('165').waitFor()
})

test('keeps missing personal data empty when a health file is edited', async () => {
  const unknown = { sex: null, birthday: '1990-05-12', height: null, avatar: null, remark: null }
  const file = { id: '1512740000000000002', realName: '许诺', ...unknown, fileCombos: null }
  // Starts on the home page so that the route below is in place before the edit page asks for the
  // file.
  const { page, shown, press, fill, posted } = await openPage('pages/home/index')
  await page.route('**/customerFile/detail/*', (one) => one.fulfill({ json: { code: 0, data: file } }))
  await page.goto(`${inject('app')}/#/healthPackage/pages/file/editReport/index?id=${file.id}`)
  await fill({ 体重: '60' })
  // An unknown sex must not be shown as a preselected choice, or saving would store a guess.
  await expect(shown.getByRole('radio', { checked: true })).toHaveCount(0)
  const change = posted('/customerFile/modifyFile')
  await press('提交完成')
  // Null matches nothing but null here, so replacing a missing value with an empty string or a
  // default would fail the test.
  expect((await change).postDataJSON()).toMatchObject({ ...file, weight: '60' })
})

test('links a new health file to a new account with the entered phone number', async () => {
  const { page, press, fill, turnWheels, choose, posted } = await openPage(
    'healthPackage/pages/addProfile/step?isExitSelf=1',
  )
  await press('皮肤护理档案')
  await press('下一步')
  // With isExitSelf=1 the dialog offers one owner instead of a choice, since the user already has
  // a file.
  await expect(page.getByRole('dialog').getByRole('radio')).toHaveCount(1)
  await chooseOther(page)
  await fill({ '姓名:': '许诺', 手机号码: '13900007788' })
  await choose('生日')
  await turnWheels()
  // One press sends both requests, so both waits have to exist before it.
  const [account, creation] = [posted('/userinfo/add'), posted('/customerFile/createFile')]
  await press('提交完成')
  const made = await account
  expect(made.postDataJSON()).toEqual({ phone: '13900007788', password: '204817' })
  // The id comes from the real answer to the account request. The file must carry it, so the app
  // has to create the account first and wait for the answer.
  const { data } = await (await made.response())!.json()
  expect((await creation).postDataJSON()).toMatchObject({ phone: '13900007788', user_id: data.id })
})

test('reports a lost response although a colleague has created a health file for another person with the same name', async () => {
  const { page, press, fill, turnWheels, choose, shown, answer } = await openPage(
    'healthPackage/pages/addProfile/step?isExitSelf=1',
    lostAnswerError,
  )
  await press('皮肤护理档案')
  await press('下一步')
  await chooseOther(page)
  await fill({ '姓名:': '许诺', 手机号码: '13900007788' })
  await choose('生日')
  await turnWheels()
  await page.route(
    '**/customerFile/createFile',
    async (route) => {
      // Stores a file with the same name but another phone number, then drops the connection. The
      // app finds a namesake when it looks for its own file and must not take it for the one it
      // sent.
      await route.fetch({ postData: { ...route.request().postDataJSON(), phone: '13900001122' } })
      await route.abort()
    },
    { times: 1 },
  )
  await press('提交完成')
  await answer('没有收到答复')
  // A wrong match would show the success page, so its absence matters as much as the message.
  await expect(shown.getByText('恭喜建档成功')).toHaveCount(0)
})

test("lets a shop complete a customer's profile without damaging existing answers", async () => {
  const enums = JSON.stringify(['a', 'b', 'c'].map((value) => ({ value })))
  // Builds one answer of the profile. The extra properties come last and can therefore override
  // the others.
  const field = (type: number, name: string, value: unknown, more = {}) => ({
    type,
    name,
    value,
    enums,
    ...more,
  })
  // The sample mixes the forms in which answers can be stored: 口味 separates its values with a
  // comma, 爱好 holds a JSON array for the same type 4, and the last group has no fields at all.
  // None of this may break the page or get lost on saving.
  const file = {
    id: '1512740000000000002',
    completion: 7,
    serviceOperation: '肩颈先热敷',
    fileCombos: [
      {
        name: '身份',
        fileFields: [
          field(1, '证件号码', '110101199003074512'),
          field(1, '职业', '', { necessary: true }),
          field(2, '每周运动次数', '12'),
          field(2, '每天饮水', ''),
          field(4, '口味', 'a,c'),
          field(4, '爱好', '["a"]'),
          field(6, '照片', 'https://pictures.example/1.png'),
          field(3, '血型', ''),
          field(8, '作息', '[["早","晚"]]'),
        ],
      },
      { name: '备用' },
    ],
  }
  const route = 'businessPackage/pages/healthServer/components/saveCustomerProfile?userId=7'
  // The sample picture can't be loaded from its address, so errors that mention it are expected.
  const { page, shown, press, expectToast, fill, posted } = await openPage(
    'pages/home/index',
    /pictures\.example/,
  )
  await page.route('**/customerFile/self/7', (one) => one.fulfill({ json: { code: 0, data: file } }))
  await page.goto(`${inject('app')}/#/${route}`)
  await press('保存')
  await expectToast('请填写职业')
  await fill({ 职业: '教师', 每天饮水: '0.8' })
  await shown.getByRole('group', { name: '爱好' }).getByRole('checkbox', { name: 'c' }).click()

  const refusal = { json: { code: 1, msg: '档案正在被修改' } }
  // Refuses the first attempt only. The second press must send the edits again without the user
  // entering them a second time.
  await page.route('**/customerFile/modifyFile', (one) => one.fulfill(refusal), { times: 1 })
  await press('保存')
  await expectToast('档案正在被修改')
  const saving = posted('/customerFile/modifyFile')
  await press('保存')
  // Lists the values that differ after saving. 每周运动次数 wasn't touched, yet its text 12 becomes the
  // number 12, and the empty 血型 becomes an empty array. 口味 is not listed, so it must keep its
  // comma.
  const changed = { 职业: '教师', 每周运动次数: 12, 每天饮水: 0.8, 爱好: '["a","c"]', 血型: '[]' }
  const [identity, spare] = file.fileCombos
  // Fields without a new value keep their old one, which gives the complete list that the request
  // has to contain.
  const fileFields = identity!.fileFields!.map((one) => ({
    ...one,
    value: Object(changed)[one.name] ?? one.value,
  }))
  expect((await saving).postDataJSON()).toEqual({
    ...file,
    fileCombos: [{ name: '身份', fileFields }, spare],
  })
})
