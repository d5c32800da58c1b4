/*
 * Drives the worker's order list and its step forms in a browser, and checks both what the forms
 * show and which commands they send. Each test calls openOrders, which logs a worker in, sets the
 * phone's position and returns helpers bound to that page. A test then reads an order number,
 * opens a step with take, fills in the form and compares the request that command or sent has
 * caught. Lost answers, refused checks and stuck uploads come from routes that the tests put
 * between app and server. Playwright asks the route that was added last first, so the order in
 * which routes are added decides which one handles a request.
 */
import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  uploadPictures,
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

/**
 * The address that the form shows for the coordinates set in openOrders. take waits for this text,
 * so the two must be changed together.
 */
const place = '江苏省苏州市姑苏区十全街615号'
/**
 * Accepts the address of any uploaded file with this extension, because the number in it isn't
 * known beforehand: stored('svg') matches an address that ends in /sandbox/files/12.svg, but not
 * one that ends in .webm.
 */
const stored = (kind: string) => expect.stringMatching(RegExp(`^http\\S+/sandbox/files/\\d+\\.${kind}$`))

/** Opens the order list of a worker whose phone knows its position. */
async function openOrders(start: StartOptions = {}) {
  const login = await loginStorageOf('worker')
  const address = `${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`
  // The merged stored must come after ...start, because start.stored alone would replace the
  // login. With { tabCurrent: '2' }, the phone's storage holds the login entries and this one.
  const page = await openApp(address, { ...start, stored: { ...login, ...start.stored } })
  // Permissions and position belong to the browser context, so a test can withdraw or change them
  // later through page.context() while the app is running.
  await page.context().grantPermissions(['geolocation', 'microphone'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })
  const actions = userActions(page)
  const { shown, rows, press, sent } = actions
  const group = (name: string) => shown.getByRole('group', { name, exact: true })
  /** Selects a video in a form row, which then uploads it. */
  async function chooseVideo(row: string) {
    await group(row).getByRole('button', { name: '选择图片' }).click()
    const choice = page.getByRole('button', { name: '视频上传', exact: true })
    // The wait for the file chooser must begin before the click, otherwise the event could pass
    // unnoticed.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), choice.click()])
    await chooser.setFiles('sandbox/pictures/lesson.webm')
    // The play button can appear while the upload is still running, so a test can act during the
    // upload. A row can hold several videos, and last() picks the newest.
    await group(row).getByRole('button', { name: '播放视频' }).last().waitFor()
  }
  return {
    ...actions,
    group,
    chooseVideo,
    /** Finds an order at this stage and returns its order number. */
    numberOf: async (stage: string) =>
      /工单编号：(\d+)/.exec((await rows.filter({ hasText: stage }).last().textContent())!)![1]!,
    /** Opens a step of an order and waits until the form shows the worker's position. */
    async take(order: string, step: string) {
      await rows.filter({ hasText: order }).getByRole('button', { name: step, exact: true }).click()
      // Without this wait, a tap on the submit button could come while the phone is still
      // searching, and the form would answer with a toast instead of sending the step.
      await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: place }).waitFor()
    },
    /** Adds a picture to a form row that also accepts videos. */
    async addPicture(row: string, name: string) {
      await group(row).getByRole('button', { name: '选择图片' }).click()
      await uploadPictures(page.getByRole('button', { name: '图片上传', exact: true }), name)
    },
    // Goes further than chooseVideo: it returns when no upload status is left in the whole row.
    // Tests that hold uploads back therefore call chooseVideo instead.
    async addVideo(row: string) {
      await chooseVideo(row)
      await expect(group(row).getByRole('status')).toHaveCount(0)
    },
    /** Records a voice message of one second. */
    async speak() {
      // page.mouse presses wherever the pointer is, so the hover has to come first.
      await group('语音描述').getByRole('button').hover()
      await page.mouse.down()
      // Holds the button until the app's own countdown has moved, which doesn't depend on the
      // speed of the machine as a fixed pause would.
      await page.getByText('剩余：59s').waitFor()
      await page.mouse.up()
      await group('语音描述').getByRole('button', { name: '删除' }).waitFor()
      // The status also disappears when an upload fails, so speak works with blocked uploads too,
      // and a test that needs a successful upload must check for it separately.
      await expect(group('语音描述').getByRole('status')).toHaveCount(0)
    },
    /** Taps the button and returns the fields of the request, in their original order. */
    async command(button: string, cmd: string) {
      // Starts listening before the tap, so that a request sent at once isn't missed.
      const command = sent(cmd)
      await press(button)
      const { user_id, id, ...fields } = await command
      // The two ids differ between users and orders, so only their form of 19 digits is checked
      // here, and callers compare the remaining fields.
      expect([user_id, id]).toEqual([expect.stringMatching(/^\d{19}$/), expect.stringMatching(/^\d{19}$/)])
      // toEqual ignores the order of keys in an object but not the order of array items, so pairs
      // make the field order testable. Tests that don't need it turn the pairs back with
      // Object.fromEntries.
      return Object.entries(fields)
    },
  }
}

// Takes one order through four forms: confirm, start, report and complete. Each part relies on the
// stage that the part before it has left, so they can't be reordered or run alone.
test('completes a work order step by step and keeps the entered data after failures', async () => {
  const {
    page,
    take,
    numberOf,
    command,
    expectToast,
    answer,
    press,
    back,
    addPicturesButton,
    field,
    fill,
    ...actions
  } = await openOrders({ expected: lostAnswerError })
  const { rows, group, speak, addPicture, addVideo } = actions
  const commands = '**/work/router/rest'
  // The number is read once, because the stage text of the row changes with the steps, while the
  // number keeps finding the same row.
  const order = await numberOf('待确认')

  await take(order, '确认订单')
  await uploadPictures(addPicturesButton('图片凭证'), 'door')
  // Two requests must fail, because the app first checks the order's worker and then sends the step.
  await page.route(commands, (route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } }), { times: 2 })
  await press('确认订单')
  await expectToast('系统繁忙')
  // The picture isn't selected again, so img_url proves that the form has kept it after the
  // failure. The phone reports latitude 31.3, but the request contains 31.29…, so the app doesn't
  // send the phone's raw numbers, and the pattern fixes just the leading digits.
  expect(await command('确认订单', 'WorkerConfirm')).toEqual([
    ['cmd', 'WorkerConfirm'],
    ['address', place],
    ['coordinate', expect.stringMatching(/^120\.62\d*,31\.29\d*$/)],
    ['img_url', stored('svg')],
  ])

  await take(order, '开始服务')
  await press('开始服务')
  await expectToast('请上传图片凭证')
  await fill({ '问题描述(选填)': '外机不转' })
  await uploadPictures(addPicturesButton('图片凭证'), 'before')
  // As long as the app can't check whether a lost request has arrived, it doesn't send the step again.
  const refuseCheck = (route: Route) =>
    route.request().postData()?.includes('GetWorkDynamic')
      ? route.fulfill({ json: { code: 1, msg: '暂时无法查询' } })
      : route.fallback()
  await page.route(commands, refuseCheck)
  // This route was added last, so it takes the next command. times: 1 then uses it up, and later
  // commands reach refuseCheck, which lets everything except GetWorkDynamic through.
  await page.route(commands, (route) => route.abort(), { times: 1 })
  await press('开始服务')
  await answer('没有收到答复')
  await press('开始服务')
  await expectToast('暂时无法查询')
  // Removes just this handler, which is why it has a name. From here on the app can find out that
  // the step is still missing, and may send it again.
  await page.unroute(commands, refuseCheck)
  // The remark and the picture were entered before the lost request and have to survive both
  // failed attempts.
  expect(await command('开始服务', 'StartService')).toEqual([
    ['cmd', 'StartService'],
    ['address', place],
    ['coordinate', expect.any(String)],
    ['img_url', stored('svg')],
    ['remark', '外机不转'],
    ['goods_list', [{ name: '', model: '', brand: '', imgList: [] }]],
  ])

  await take(order, '填写动态')
  await fill({ 详细地址: '十全街615号后门', '问题描述(选填)': '电容已经老化' })
  await speak()
  await addPicture('图片/视频上传', 'during')
  await addVideo('图片/视频上传')
  await press('添加')
  const sheet = page.getByRole('dialog', { name: '请选择配件信息' })
  await sheet.getByText('启动电容').click()
  await sheet.getByRole('button', { name: '保存' }).click()
  // One tap on this button leads to the quantity '2' that the report is expected to contain.
  await press('加')
  // Leaves the form before submitting. The voice message must be there after reopening, and the
  // request below shows that the text, the files and the part were kept as well.
  await back()
  await take(order, '填写动态')
  await group('语音描述').getByRole('button', { name: '点击播放' }).waitFor()
  // The report arrives, but the response is lost. The app must find the report and not send it again.
  await loseNextAnswer(page, commands)
  const report = await command('提交', 'WorkDynamic')
  const used = { id: expect.any(String), name: '启动电容 35µF', checked: true, quantity: '2' }
  // In this report goods_list is sent as JSON text, whereas StartService above sends an array. It
  // is parsed first, so that objectContaining can ignore further fields of the part.
  expect(
    report.map(([name, value]) => [name, name === 'goods_list' ? JSON.parse(value as string) : value]),
  ).toEqual([
    ['cmd', 'WorkDynamic'],
    ['address', '十全街615号后门'],
    ['coordinate', expect.any(String)],
    ['img_url', stored('svg')],
    ['video_url', stored('webm')],
    ['comment', '电容已经老化'],
    ['goods_list', [expect.objectContaining(used)]],
    // On a slow machine, the recording takes longer than a second, so the exact duration isn't checked.
    ['audio_duration', expect.any(Number)],
    ['audio_url', stored('mp3')],
  ])
  expect(Object.fromEntries(report).audio_duration).toBeGreaterThan(0)

  // An empty field shows that the app has treated the report as delivered and dropped the draft,
  // although the answer was lost.
  await take(order, '填写动态')
  await expect(field('问题描述(选填)')).toHaveValue('')
  await back()

  await take(order, '完成服务')
  await speak()
  // Deleting the recording has to reset both of its fields, which the request below shows as
  // audio_duration 0 and an empty audio_url.
  await group('语音描述').getByRole('button', { name: '删除' }).click()
  await group('语音描述').getByRole('button', { name: '按住说话' }).waitFor()
  await fill({ 设备ID: '88260015', 过程描述: '已更换电容', '其他备注(选填)': '每年清洗一次' })
  await press('扫码')
  await page.getByRole('dialog', { name: '扫码' }).waitFor()
  // Going back in the browser must close only the scanner. The form stays open with its entries,
  // which the next check proves.
  await page.goBack()
  await expect(field('过程描述')).toHaveValue('已更换电容')
  await uploadPictures(addPicturesButton('图片凭证'), 'after')
  await loseNextAnswer(page, commands)
  expect(await command('提交', 'CompleteService')).toEqual([
    ['cmd', 'CompleteService'],
    ['address', place],
    ['coordinate', expect.any(String)],
    ['img_url', stored('svg')],
    ['remark', '每年清洗一次'],
    ['describe', '已更换电容'],
    ['device_sn', '88260015'],
    ['goods_list', '[]'],
    ['audio_duration', 0],
    ['audio_url', ''],
  ])
  // The answer was lost, so the new stage in the list shows that the app has found out by itself
  // that the step had arrived.
  await expect(rows.filter({ hasText: order })).toContainText('待验收')
})

test('tells a worker that his position is unknown, and finds it after another tap', async () => {
  const { page, rows, shown, press } = await openOrders()
  await page.context().clearPermissions()
  // Clicks the row directly instead of calling take, which would wait for an address that can't
  // appear without the permission.
  await rows.getByRole('button', { name: '确认订单' }).first().click()
  const position = shown.getByRole('button', { name: '定位信息' })
  await expect(position).toContainText('未获取到定位，点击重试')
  await press('确认订单')
  await expect(position).toContainText('请选择位置信息')
  await page.context().grantPermissions(['geolocation'])
  await position.click()
  await expect(position).toHaveText(`定位信息${place}`)
})

/**
 * Fires the event by hand, so the app behaves as if it had come back to the foreground and looks
 * for the position again. The page's real visibility doesn't change.
 */
const returnToApp = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))

test('asks a worker before it sends an old position, until the phone has found the current one', async () => {
  const { page, numberOf, take, shown, answer, press, sent } = await openOrders()
  const position = shown.getByRole('button', { name: '定位信息' })
  await take(await numberOf('待确认'), '确认订单')
  await page.context().clearPermissions()
  // The new search fails without the permission, and the form then keeps the last address but
  // marks it as an earlier one.
  await returnToApp(page)
  await expect(position).toHaveText(`定位信息${place}（之前的位置，点击重试）`)

  await page.evaluate(() => {
    // Keeps the original function, because the replacement would otherwise call itself without
    // end. The clock moves on by 20 × 60,000 ms, so the position found a moment ago counts as 20
    // minutes old, the number in the question below.
    const now = Date.now
    Date.now = () => now() + 20 * 60_000
  })
  const question = '没有获取到当前位置，要使用20分钟前的位置吗？'
  await press('确认订单')
  await answer(question, '取消')
  const confirmation = sent('WorkerConfirm')
  await press('确认订单')
  // The question is left unanswered this time. The fresh position found after the return must
  // settle it and send the step without another tap.
  await page.getByText(question).waitFor()
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.637, latitude: 31.268 })
  await returnToApp(page)
  // 120.64… belongs to the new longitude 120.637. The earlier position would give 120.62…, as in
  // the first test.
  expect((await confirmation).coordinate).toMatch(/^120\.64\d*,31\.26\d*$/)
})

/** Sets the latitude that the phone finds. With 0, the phone searches until there is another value. */
const setLatitude = (page: Page, latitude: number) =>
  page.evaluate((latitude) => {
    // Object.assign returns window itself, so the value lives on the page and not in this call. A
    // search that is already running therefore sees the latitude that a later call sets. A reload
    // removes both the value and the replaced function.
    const phone = Object.assign(window, { latitude })
    navigator.geolocation.watchPosition = (done) => {
      const search = setInterval(() => {
        // 0 counts as "not found yet", so the timer keeps asking every 20 ms.
        if (!phone.latitude) return
        // Stops after the first result, so each search reports exactly one position.
        clearInterval(search)
        const coords = { latitude: phone.latitude, longitude: 120.62, accuracy: 10 }
        done({ coords } as GeolocationPosition)
      }, 20)
      return 0
    }
  }, latitude)

test('sends the place where a worker submits a step, and keeps its address if the map service is silent', async () => {
  const { page, rows, shown, press, expectToast, sent } = await openOrders()
  let respond = () => {}
  // The promise function runs at once and puts the real resolver into respond. Until the test
  // calls it, each lookup of an address waits in the route below.
  const isAwake = new Promise<void>((done) => (respond = done))
  await page.route('**/ws/geocoder/**', async (route) => {
    await isAwake
    await route.continue()
  })
  // Must come before the form opens, because the form begins to search at once.
  await setLatitude(page, 0)
  await rows.getByRole('button', { name: '确认订单' }).first().click()
  const position = shown.getByRole('button', { name: '定位信息' })
  await expect(position).toContainText('获取位置中')
  // No position is known at all yet, so the form refuses. Further down, where an earlier position
  // exists, the same tap waits for the search and then sends the step.
  await press('确认订单')
  await expectToast('正在获取位置，请稍候')
  await setLatitude(page, 31.3)
  // The coordinates stand in for the address as long as the map service hasn't answered.
  await expect(position).toHaveText(/^定位信息120\.62\d*,31\.29\d*$/)
  respond()
  await expect(position).toHaveText(`定位信息${place}`)

  // The worker has walked about 50 metres.
  await page.route('**/ws/geocoder/**', () => undefined)
  // The route just added is asked before the earlier one and leaves lookups without an answer, so
  // no address for the new place can arrive.
  await setLatitude(page, 0)
  await returnToApp(page)
  const confirmation = sent('WorkerConfirm')
  await press('确认订单')
  // 0.0005 degrees of latitude are about 55 metres. The request must contain the new coordinates,
  // while the address remains the one found before.
  await setLatitude(page, 31.3005)
  expect(await confirmation).toMatchObject({
    address: place,
    coordinate: expect.stringMatching(/^120\.62\d*,31\.298\d*$/),
  })
})

test("doesn't submit a step if the worker opens another page while the phone is looking for its position", async () => {
  const { page, numberOf, take, shown, press } = await openOrders()
  let count = 0
  // Counts from the start of the test, so a request sent too early would be noticed as well as one
  // sent too late.
  page.on('request', (request) => request.postData()?.includes('WorkerConfirm') && count++)
  await take(await numberOf('待确认'), '确认订单')
  await setLatitude(page, 0)
  await returnToApp(page)
  await press('确认订单')
  await page.getByRole('status').getByText('获取位置中').waitFor()
  // Changing the hash switches the page without reloading the app, so the search and the waiting
  // submission stay alive and could still send the step.
  await page.evaluate(() => (location.hash = '#/pages/user/user'))
  await shown.getByRole('button', { name: '退出登录' }).waitFor()
  // Only now does the phone find a position. Opening two more views afterwards gives a wrong
  // request time to show up before the count is checked.
  await setLatitude(page, 31.4)
  await shown.getByRole('button', { name: '工作台' }).click()
  await shown.getByRole('heading', { name: '我的待办' }).waitFor()
  expect(count).toBe(0)
})

test("keeps the pictures and voice messages of a work report if they can't be uploaded", async () => {
  const { page, take, numberOf, command, press, group, rows, speak, addPicture, expectToast, answer } =
    await openOrders({ expected: lostAnswerError })
  const order = await numberOf('填写动态')
  await take(order, '填写动态')
  const uploads = /file\/upload/
  await page.route(uploads, (route) => route.abort())
  await addPicture('图片/视频上传', 'cellar')
  await expectToast('上传失败')
  await speak()
  await group('语音描述').getByRole('button', { name: '重新上传' }).waitFor()

  // After the reload, nothing held in memory is left, so the picture and the recording must come
  // from the phone's storage.
  await page.reload()
  await page.unroute(uploads)
  await page.goto(`${inject('app')}/#/pages/user/user`)
  await press('退出登录')
  // Cancelling must keep the unsent content, which the rest of the test needs.
  await answer('还有消息或填写的内容没有提交', '取消')
  await page.goto(`${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`)
  await rows.first().waitFor()
  await take(order, '填写动态')
  // Uploads would work again by now, but the failed ones wait for the worker, and until then the
  // form refuses to submit.
  await press('提交')
  await expectToast('有图片没有上传成功，请重试或删除')
  await group('图片/视频上传').getByRole('button', { name: '重试' }).click()
  await group('语音描述').getByRole('button', { name: '重新上传' }).click()
  // Only both checks together show a successful upload: no retry button, and no status that is
  // still running.
  await expect(group('语音描述').getByRole('button', { name: '重新上传' })).toHaveCount(0)
  await expect(group('语音描述').getByRole('status')).toHaveCount(0)
  const report = await command('提交', 'WorkDynamic')
  expect(report).toContainEqual(['img_url', stored('svg')])
  expect(report).toContainEqual(['audio_url', stored('mp3')])
  expect(Object.fromEntries(report).audio_duration).toBeGreaterThan(0)

  // Reopens the form to check that the delivered pictures don't return as a new draft.
  await take(order, '填写动态')
  await expect(group('图片/视频上传').locator('img')).toHaveCount(0)
})

test('asks the worker to stay on the page during an upload if the phone has no space for the picture', async () => {
  const { page, take, numberOf, addPicture, expectToast } = await openOrders()
  await take(await numberOf('填写动态'), '填写动态')
  // Playwright can't limit storage itself, so the test talks to the browser through the DevTools
  // protocol, which needs a Chromium browser.
  const browser = await page.context().newCDPSession(page)
  // One byte leaves no room for the picture, so it can't be restored after leaving the page, and
  // the app has to warn the worker.
  await browser.send('Storage.overrideQuotaForOrigin', { origin: inject('app'), quotaSize: 1 })
  await addPicture('图片/视频上传', 'cellar')
  await expectToast('手机存储空间不足，上传完成前请不要离开本页')
})

test('keeps pictures that the worker has added after a report whose response got lost', async () => {
  // With isShow: false, the report form has different fields, for example 故障描述及处理措施描述 where the
  // first test fills in 问题描述(选填).
  const start = { settings: { isShow: false }, expected: lostAnswerError }
  const { page, take, numberOf, command, press, fill, group, addPicture, expectToast, answer } =
    await openOrders(start)
  const commands = '**/work/router/rest'
  // Aborts the app's checks for the lost report, so until this handler is removed the app can't
  // know whether the report has arrived.
  const refuseCheck = (route: Route) =>
    route.request().postData()?.includes('GetWorkDynamic') ? route.abort() : route.fallback()
  const proof = group('图片/视频上传')
  const sheet = page.getByRole('dialog', { name: '请选择配件信息' })
  const close = () => sheet.getByRole('button', { name: '保存' }).click()
  const order = await numberOf('填写动态')
  await take(order, '填写动态')
  await fill({ 故障描述及处理措施描述: '更换阀门和软管' })
  await addPicture('图片/视频上传', 'before')
  await press('添加')
  await sheet.getByRole('textbox', { name: '配件名字' }).fill('阀门')
  await sheet.getByRole('button', { name: '增加配件' }).click()
  await sheet.getByRole('textbox', { name: '配件名字' }).last().fill('软管')
  await close()
  await page.route(commands, refuseCheck)
  await loseNextAnswer(page, commands)
  await press('提交')
  await answer('没有收到答复')
  // The two failures are meant for the picture added to the report and the one added to the second
  // part, so both stay unsent on the phone.
  await page.route(/file\/upload/, (route) => route.abort(), { times: 2 })
  await addPicture('图片/视频上传', 'after')
  await press('添加')
  await choosePictures(sheet.getByRole('button', { name: '选择图片' }).last(), 'hose')
  await sheet.getByRole('button', { name: '重试' }).waitFor()
  await close()
  await press('返回')

  // With the check working again, reopening the form reveals that the first version was delivered.
  // The app must then remove what was sent and keep what was added later.
  await page.unroute(commands, refuseCheck)
  await take(order, '填写动态')
  await expectToast('修改前的内容已提交成功')
  await fill({ 故障描述及处理措施描述: '补充照片' })
  // One picture is left: 'after'. 'before' went out with the lost report and must not be sent
  // twice.
  await expect(proof.locator('img')).toHaveCount(1)
  await proof.getByRole('button', { name: '重试' }).click()
  await expect(proof.getByRole('status')).toHaveCount(0)
  await press('添加')
  await sheet.getByRole('button', { name: '重试' }).click()
  await expect(sheet.getByRole('status')).toHaveCount(0)
  await close()
  // toMatchObject also compares the length of arrays, so the test fails if the part that was
  // already reported, 阀门, is sent again.
  expect(Object.fromEntries(await command('提交', 'WorkDynamic'))).toMatchObject({
    img_url: stored('svg'),
    goods_list: [{ name: '软管', imgList: [stored('svg')] }],
  })
})

test('completes a repair with videos and a list of installed parts', async () => {
  const start = { settings: { isShow: false }, stored: { tabCurrent: '2' } }
  const { take, numberOf, command, expectToast, press, fill, page, ...actions } = await openOrders(start)
  const { addPicture, addVideo, shown } = actions
  const proof = '图片/视频上传'
  const order = await numberOf('待服务')

  await take(order, '开始服务')
  await addVideo(proof)
  // A video alone isn't enough to start the service. The report further down accepts one without a
  // picture and sends an empty img_url.
  await press('开始服务')
  await expectToast('请上传图片凭证')
  await addPicture(proof, 'gate')
  expect(Object.fromEntries(await command('开始服务', 'StartService'))).toMatchObject({
    remark: '',
    img_url: stored('svg'),
    video_url: stored('webm'),
  })

  await take(order, '填写动态')
  await press('添加')
  const sheet = page.getByRole('dialog', { name: '请选择配件信息' })
  const type = (name: string, text: string) => sheet.getByRole('textbox', { name }).first().fill(text)
  await type('配件名字', '启动电容')
  await type('型号', 'CBB65')
  await type('品牌', '德力西')
  await uploadPictures(sheet.getByRole('button', { name: '选择图片' }), 'part')
  await sheet.getByRole('button', { name: '删除' }).waitFor()
  const addPart = sheet.getByRole('button', { name: '增加配件' })
  await addPart.click()
  // A new part must not get the picture of a part that was deleted during the upload.
  await page.route(/\/file\/upload/, () => {}, { times: 1 })
  await choosePictures(sheet.getByRole('button', { name: '选择图片' }), 'wrong')
  const second = sheet.locator('section').nth(1)
  await second.getByText('上传中').waitFor()
  // The first delete button of the section removes the part itself.
  const deletion = second.getByRole('button', { name: '删除' }).first()
  // Deleting the part has to cancel its running upload. The wait starts together with the click,
  // so the failed request isn't missed.
  await Promise.all([page.waitForEvent('requestfailed'), deletion.click()])
  // The new part takes the second place that has just become free. Its empty imgList in the report
  // shows that it hasn't inherited the picture.
  await addPart.click()
  await sheet.getByRole('button', { name: '保存' }).click()
  await addVideo(proof)
  await press('提交')
  await expectToast('请输入故障描述')
  await fill({ 故障描述及处理措施描述: '外机不转\n更换电容' })
  expect(Object.fromEntries(await command('提交', 'WorkDynamic'))).toMatchObject({
    ...{ img_url: '', video_url: stored('webm'), comment: '外机不转\n更换电容' },
    goods_list: [
      { name: '启动电容', model: 'CBB65', brand: '德力西', imgList: [stored('svg')] },
      { name: '', model: '', brand: '', imgList: [] },
    ],
  })

  await take(order, '完成服务')
  await addPicture(proof, 'after')
  await addVideo(proof)
  await press('提交')
  await expectToast('请输入设备id')
  await fill({ 设备ID: '88260010' })
  await press('提交')
  await expectToast('请输入工作内容')
  await fill({ 工作内容及完成情况: '试机正常', 待处理问题: '外机支架生锈' })
  expect(Object.fromEntries(await command('提交', 'CompleteService'))).toMatchObject({
    ...{ describe: '试机正常', remark: '外机支架生锈', goods_list: '', video_url: stored('webm') },
  })
  await expect(shown.getByRole('tab', { name: '待验收' })).toHaveAttribute('aria-selected', 'true')
  await expect(actions.rows.filter({ hasText: order })).toHaveCount(1)
})

test('continues the upload of a video if the worker leaves the form and opens it again', async () => {
  const start = { settings: { isShow: false }, stored: { tabCurrent: '2' } }
  const { page, take, numberOf, chooseVideo, press, expectToast, group } = await openOrders(start)
  const proof = group('图片/视频上传')
  const order = await numberOf('待服务')
  const uploads: Route[] = []
  // Collects the uploads without answering them, so the test decides when each one ends. void
  // keeps the handler from returning the number that push gives back.
  await page.route(/\/file\/upload/, (route) => void uploads.push(route))
  await take(order, '开始服务')
  // The worker selects the same video twice and removes one of them during the upload.
  await chooseVideo('图片/视频上传')
  await chooseVideo('图片/视频上传')
  await expect(proof.getByRole('status')).toHaveCount(2)
  await press('开始服务')
  await expectToast('视频正在上传，请稍候')
  const remove = proof.getByRole('button', { name: '删除' }).first()
  // Removing the first video cancels its request, so uploads[1] belongs to the video that stays.
  await Promise.all([page.waitForEvent('requestfailed'), remove.click()])
  await expect(proof.getByRole('status')).toHaveCount(1)
  await press('返回')
  await take(order, '开始服务')
  await expect(proof.getByRole('status')).toHaveText(/上传中/)
  await press('返回')
  // Lets the upload finish while the form is closed, so its result has to be stored without an
  // open form.
  await uploads[1]!.continue()
  // Waits for the complete response, because the form might otherwise open again before the upload
  // has ended.
  await (await uploads[1]!.request().response())!.finished()
  await take(order, '开始服务')
  await proof.getByRole('button', { name: '播放视频' }).waitFor()
  await expect(proof.getByRole('status')).toHaveCount(0)
  await expect(proof.getByRole('button', { name: '重试' })).toHaveCount(0)
  // Two requests for two selections: opening the form again has continued the running upload and
  // not started another.
  expect(uploads).toHaveLength(2)
})

test('sends the picture of an installed part that was uploaded while the form was closed', async () => {
  const start = { settings: { isShow: false }, expected: lostAnswerError }
  const { page, take, numberOf, press, fill, command, expectToast, group, addVideo } = await openOrders(start)
  const sheet = page.getByRole('dialog', { name: '请选择配件信息' })
  const uploads: Route[] = []
  await page.route(/\/file\/upload/, (route) => void uploads.push(route))
  async function addPartPicture(name: string) {
    const before = uploads.length
    await choosePictures(sheet.getByRole('button', { name: '选择图片' }), name)
    // Returns only when the route has caught the request. This fixes the order: uploads[0] is
    // 'valve' and uploads[1] is 'hose'.
    await expect.poll(() => uploads.length).toBe(before + 1)
  }
  const order = await numberOf('填写动态')

  // The picture is the first thing that the worker enters.
  await take(order, '填写动态')
  await press('添加')
  await addPartPicture('valve')
  await sheet.getByRole('button', { name: '增加配件' }).click()
  await addPartPicture('hose')
  await sheet.getByRole('button', { name: '保存' }).click()
  await press('返回')

  // One upload fails while another form is open. Its message would be confusing there.
  await take(order, '完成服务')
  await Promise.all([page.waitForEvent('requestfailed'), uploads[1]!.abort()])
  await uploads[0]!.continue()
  await (await uploads[0]!.request().response())!.finished()
  await page.unroute(/\/file\/upload/)
  await group('图片/视频上传').getByRole('button', { name: '选择图片' }).waitFor()
  // A short timeout, because a toast disappears by itself.
  await expect(page.locator('.toast')).toHaveCount(0, { timeout: 1 })
  await press('返回')

  await take(order, '填写动态')
  await addVideo('图片/视频上传')
  await fill({ 故障描述及处理措施描述: '阀门漏水' })
  await press('提交')
  await expectToast('有配件图片没有上传成功，请重试或删除')
  await press('添加')
  // Only 'hose' has failed. 'valve' was uploaded while the other form was open and needs no retry.
  await expect(sheet.getByRole('button', { name: '重试' })).toHaveCount(1)
  // Deleting the part also deletes its picture, which would otherwise block the form.
  await sheet.locator('section').nth(1).getByRole('button', { name: '删除' }).first().click()
  await sheet.getByRole('button', { name: '保存' }).click()
  // The remaining part has no name, model or brand, so this also shows that a picture is enough
  // for a part to be reported.
  expect(Object.fromEntries(await command('提交', 'WorkDynamic')).goods_list).toEqual([
    { name: '', model: '', brand: '', imgList: [stored('svg')] },
  ])
})

test('asks before completing a service if a report is still unsent, and then deletes the report', async () => {
  const start = { settings: { isShow: false }, expected: lostAnswerError }
  const { page, take, numberOf, press, fill, command, expectToast, answer, ...actions } =
    await openOrders(start)
  const { chooseVideo, addPicture, group } = actions
  const order = await numberOf('填写动态')
  await take(order, '填写动态')
  await page.route(/\/file\/upload/, (route) => route.abort(), { times: 1 })
  await chooseVideo('图片/视频上传')
  await expectToast('上传失败：')
  // The report takes 5 pictures, and a video must not take the place of one.
  for (const name of ['1', '2', '3', '4', '5']) await addPicture('图片/视频上传', name)
  // The failed video still takes up a place besides the 5 pictures, and the button disappears once
  // the row is full.
  await expect(group('图片/视频上传').getByRole('button', { name: '选择图片' })).toHaveCount(0)
  await press('返回')

  await take(order, '完成服务')
  await fill({ 设备ID: '88260010', 工作内容及完成情况: '试机正常' })
  await addPicture('图片/视频上传', 'after')
  await press('提交')
  await answer('“填写动态”中可能有没提交的内容，完成后会被删除，确定要完成服务吗？', '取消')
  await press('返回')
  await take(order, '填写动态')
  // The retry button of the failed video shows that cancelling hasn't deleted the report.
  await group('图片/视频上传').getByRole('button', { name: '重试' }).waitFor()
  await press('返回')

  await take(order, '完成服务')
  // Not awaited yet, because the request goes out only after the question has been answered.
  // Awaiting it here would block the test.
  const completion = command('提交', 'CompleteService')
  await answer('“填写动态”', '完成服务')
  await completion
  await expectToast('操作成功')
  await page.goto(`${inject('app')}/#/pages/user/user`)
  await press('退出登录')
  await expect(page.getByRole('alertdialog')).toBeVisible()
  // The logout question still appears, but without the warning about unsent content, so nothing of
  // the deleted report is left.
  await expect(page.getByRole('alertdialog')).not.toContainText('没有提交')
})

test('requires engineers to enter a description and the device number in work reports', async () => {
  // With this setting, the description is required when starting the service, and its label loses
  // the (选填) seen in the first test.
  const settings = { engineerTenantId: '1465120394857263104' }
  const { take, numberOf, press, expectToast, fill, addPicturesButton, command, group } = await openOrders({
    settings,
  })
  const order = await numberOf('待服务')
  await take(order, '开始服务')
  await press('开始服务')
  await expectToast('请输入问题描述')
  await fill({ 问题描述: '外机不转' })
  await uploadPictures(addPicturesButton('图片凭证'), 'before')
  await command('开始服务', 'StartService')
  await take(order, '完成服务')
  await expect(group('语音描述')).toHaveCount(0)
  await press('提交')
  await expectToast('请输入设备id')
  await fill({ 设备ID: '88260015' })
  await press('提交')
  await expectToast('请输入过程描述')
})

test('stays in the tab that the worker selects right after a step', async () => {
  const start = { settings: { isShow: false }, stored: { tabCurrent: '2' } }
  const { take, numberOf, press, addPicture, page, shown, tab, back, expectToast } = await openOrders(start)
  await take(await numberOf('待服务'), '开始服务')
  await addPicture('图片/视频上传', 'gate')
  let release = () => {}
  const held = new Promise<void>((done) => (release = done))
  let isStarted = false
  // Picks out the SeeWork requests that follow the step. Earlier ones pass, because isStarted
  // becomes true only when StartService is sent, and ||= then keeps it true.
  const isOrderAfterStep = (text: string | null) => isStarted && Boolean(text?.includes('"SeeWork"'))
  await page.route(/work\/router\/rest/, async (route) => {
    const text = route.request().postData()
    isStarted ||= Boolean(text?.includes('"StartService"'))
    if (isOrderAfterStep(text)) await held
    await route.fallback()
  })
  const answered = page.waitForResponse((response) => isOrderAfterStep(response.request().postData()))
  await press('开始服务')
  await expectToast('操作成功')
  // The worker changes the tab and opens an order while the app's request after the step is still
  // held back.
  await tab('待验收')
  await shown.getByRole('button', { name: '验收确认' }).first().click()
  await back()
  release()
  await (await answered).finished()
  // Gives the app one frame to react to the late answer. Otherwise the check could pass before a
  // wrong change of tab becomes visible.
  await page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(shown.getByRole('tab', { name: '待验收' })).toHaveAttribute('aria-selected', 'true')
})
