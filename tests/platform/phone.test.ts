import type { Page, Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, loginStorageOf, openApp, restartTab, setUpTestBrowser, userActions } from '../browser'

setUpTestBrowser()

type Phone = Window & PhoneWindow

/** Signs in on a simulated phone, whose camera and album stay open until the app ends. */
async function takePhone(username: string) {
  const page = await openApp('about:blank', { expected: /status of (401|413)|ERR_FAILED/ })
  await page.addInitScript(installPhoneBridge, await loginStorageOf(username))
  await page.addInitScript(() => {
    const { answers } = window as unknown as Phone
    answers['Camera.getPhoto'] = answers['Camera.pickImages'] = () => new Promise(() => undefined)
  })
  return page
}

const goTo = (page: Page, path: string) => page.goto(`${inject('app')}/#/${path}`)

/** Ends the app in the background, and starts it again. */
async function restartApp(page: Page) {
  await page.goto('about:blank')
  await page.goto(inject('app'))
}

/** Ends the app while it waits for the camera or the album, and starts it again. */
async function endAppDuring(page: Page, call: string) {
  await page.waitForFunction((call) => (window as unknown as Phone).asked.includes(call), call)
  await restartApp(page)
}

const post = 'findPackage/pages/publishTheme/publishTheme'
const newGoods = 'adminPackage/pages/mall/addGoods/index?type=1'
const note = `adminPackage/pages/mall/shopUser/addRemarks?userId=${sampleIdGenerator('userinfo')()}`

/** Tells the app which photo the user has taken before the phone ended the app. */
async function returnPhoto(page: Page) {
  const webPath = `${inject('app')}/photo.svg`
  await page.route(webPath, (route) =>
    route.fulfill({ contentType: 'image/svg+xml', body: '<svg xmlns="http://www.w3.org/2000/svg"/>' }),
  )
  await page.evaluate(
    (data) => (window as unknown as Phone).tell('App', 'appRestoredResult', { pluginId: 'Camera', data }),
    { webPath },
  )
}

async function tapCamera(page: Page, row: string) {
  await userActions(page).addPicturesButton(row).click()
  await page.getByRole('button', { name: '拍照' }).click()
}

test.each([
  [post, '标题', '上传图片'],
  [note, '动态描述', '图片上传'],
])(
  'returns to the form with its input and photo if the phone has ended the app: %s',
  async (path, name, row) => {
    const page = await takePhone('owner')
    const { shown, field, fill, answer } = userActions(page)
    await goTo(page, path)
    await fill({ [name]: '橱窗换季' })
    await tapCamera(page, row)
    await endAppDuring(page, 'Camera.getPhoto')

    await expect(field(name)).toHaveValue('橱窗换季')
    expect(page.url()).toContain(path)
    await returnPhoto(page)
    await tapCamera(page, row)
    await answer('要使用刚才拍的照片吗')
    await expect(shown.getByRole('button', { name: '删除' })).toHaveCount(1)
    // The photo is offered only once. The next tap opens the camera.
    await tapCamera(page, row)
    await page.waitForFunction(() => (window as unknown as Phone).asked.includes('Camera.getPhoto'))
  },
)

test('leads from a reopened page to the workbench with the back button of the phone', async () => {
  const page = await takePhone('worker')
  const { shown } = userActions(page)
  const report = shown.getByRole('textbox', { name: /描述/ })
  await goTo(page, 'workOrderPackage/pages/fillinDynamic/fillinDynamic?id=1')
  await report.fill('已到现场')
  await shown.getByRole('button', { name: '选择图片' }).first().click()
  for (const name of ['图片上传', '拍照']) await page.getByRole('button', { name }).click()
  await endAppDuring(page, 'Camera.getPhoto')
  await expect(report).toHaveValue('已到现场')
  await page.waitForFunction(() => 'pressBack' in window)
  await page.evaluate(() => (window as unknown as Phone).pressBack())
  await expect(page).toHaveURL(/pages\/home/)
  expect(await page.evaluate(() => (window as unknown as Phone).asked)).not.toContain('App.exitApp')
})

test("doesn't offer the photo to the next user", async () => {
  const page = await takePhone('owner')
  const { shown, press } = userActions(page)
  await goTo(page, post)
  await tapCamera(page, '上传图片')
  await endAppDuring(page, 'Camera.getPhoto')
  await shown.getByText('新增帖子').waitFor()
  await returnPhoto(page)
  const open = (path: string) => page.evaluate((path) => (location.hash = `#/${path}`), path)
  await open('pages/login/login')
  await page.getByPlaceholder('请输入账号').fill('clerk')
  await page.getByPlaceholder('请输入密码').fill('123456')
  await shown.getByRole('checkbox').click()
  await press('登 录')
  await expect(page).toHaveURL(/pages\/home/)
  await open(post)
  await tapCamera(page, '上传图片')
  await page.waitForFunction(() => (window as unknown as Phone).asked.includes('Camera.getPhoto'))
})

test('checks restored input, and asks before replacing what a colleague has changed meanwhile', async () => {
  const page = await takePhone('owner')
  const { press, field, fill, answer, expectToast } = userActions(page)
  await goTo(page, `adminPackage/pages/mall/addGoods/index?edit=true&id=${sampleIdGenerator('goodsspu')()}`)
  await fill({ '名称:': '新名称', '最大购买数:': '2.5' })
  await page.route(/\/mall\/goodsspu\/\d+$/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, name: '同事改的名称' } } })
  })
  await restartApp(page)
  await expect(field('名称:')).toHaveValue('新名称')
  await press('修改商品')
  await expectToast('最大购买数不正确')
  await fill({ '最大购买数:': '2' })
  await press('修改商品')
  await answer('现在是“同事改的名称”')
})

test('opens the uppermost page with input after a restart', async () => {
  const page = await takePhone('owner')
  const { shown, field, fill, expectToast } = userActions(page)
  await goTo(page, newGoods)
  await fill({ '名称:': '新名称' })
  await shown.getByRole('switch', { name: '多规格' }).click()
  await shown.getByRole('button', { name: /规格项/ }).click()
  await expect(page).toHaveURL(/selectSpec/)
  await restartApp(page)
  // The page of the specs needs the form below it, so the app opens the form.
  await expectToast('已回到上次填写的页面，请检查内容')
  await expect(field('名称:')).toHaveValue('新名称')
  // Without input, the app starts as usual.
  await goTo(page, 'adminPackage/pages/mall/coupon/couponAdd')
  await field('券名称').waitFor()
  await restartApp(page)
  await expect(page).toHaveURL(/pages\/home/)
})

test.each([
  ['the response was lost', (route: Route) => route.abort(), '[role="alertdialog"]'],
  ['the app was ended during the request', () => undefined, '.over-work'],
])('says that restored input may already be saved if %s', async (_, respond, awaited) => {
  const page = await takePhone('owner')
  const { shown, press, expectToast } = userActions(page)
  await goTo(page, 'adminPackage/pages/feedback/feedback')
  const [title, content] = ['请输入问题标题信息', '请输入详细问题信息'].map((text) =>
    shown.getByPlaceholder(text),
  )
  await title!.fill('打印机')
  await content!.fill('小票打印不全')
  await page.route('**/userComplaint', respond)
  await press('提交信息')
  await page.locator(awaited).waitFor()
  await restartApp(page)
  await expectToast('内容可能已经提交，请先核对')
  await expect(content!).toHaveValue('小票打印不全')
})

test('restores the input of a tab that the browser has ended, but not after a reload or for another user', async () => {
  const page = await openApp(`${inject('app')}/#/${newGoods}`, { stored: await loginStorageOf('owner') })
  const { field, fill } = userActions(page)
  await fill({ '名称:': '新名称' })
  await restartTab(page)
  await expect(field('名称:')).toHaveValue('新名称')
  await page.reload()
  await expect(field('名称:')).toHaveValue('')
  expect(await page.evaluate(() => sessionStorage.interruption)).toBeUndefined()

  await fill({ '名称:': '新名称' })
  // Another user signs in in a second tab.
  const next = await loginStorageOf('clerk')
  await page.evaluate((next) => void Object.assign(localStorage, next), next)
  await restartTab(page)
  await expect(field('名称:')).toHaveValue('')
  expect(await page.evaluate(() => sessionStorage.interruption)).toBeUndefined()
})

test('shows no personal data if the login has ended meanwhile', async () => {
  const page = await takePhone('owner')
  const { fill, answer } = userActions(page)
  // Guests can open this page, too.
  await goTo(page, 'adminPackage/pages/IndividualShop/index')
  await answer('获取权限')
  await fill({ 真实姓名: '李想' })
  await tapCamera(page, '头像')
  await page.evaluate(() => {
    for (const key of Object.keys(localStorage)) if (/^CLOUD/.test(key)) localStorage.removeItem(key)
  })
  await page.addInitScript(() => {
    ;(window as unknown as Phone).answers['Preferences.keys'] = () => ({ keys: [] })
  })
  await endAppDuring(page, 'Camera.getPhoto')
  await expect(page.getByPlaceholder('请输入账号')).toBeVisible()
})

test('opens the file dialog instead of the album if the phone has once ended the app there', async () => {
  const page = await takePhone('owner')
  const { addPicturesButton } = userActions(page)
  await goTo(page, post)
  const openAlbum = async () => {
    await addPicturesButton('上传图片').click()
    await page.getByRole('button', { name: '从相册选择' }).click()
  }
  await openAlbum()
  await endAppDuring(page, 'Camera.pickImages')
  await page.reload()
  await Promise.all([page.waitForEvent('filechooser'), openAlbum()])
})

/** Simulates the phone's storage, and native code that sends a form from there to a server. */
function installFileTransfer() {
  const phone = window as unknown as Phone
  const { answers } = phone
  const files: Record<string, Blob[]> = {}
  const decode = (data: unknown) => {
    const text = atob(data as string)
    const bytes = new Uint8Array(text.length)
    for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at)
    return new Blob([bytes])
  }
  const pathOf = ({ path }: Record<string, unknown>) => path as string
  const server = { statuses: [] as number[], files, received: [] as object[] }
  Object.assign(window, { server })
  answers['Filesystem.writeFile'] = (file) => {
    files[pathOf(file)] = [decode(file.data)]
    return { uri: pathOf(file) }
  }
  answers['Filesystem.appendFile'] = (file) => void files[pathOf(file)]!.push(decode(file.data))
  answers['Filesystem.deleteFile'] = (file) => void delete files[pathOf(file)]
  answers['FileTransfer.uploadFile'] = async ({ path, headers }) => {
    const body = new Blob(files[path as string])
    phone.tell('FileTransfer', 'progress', { bytes: body.size, contentLength: body.size })
    const httpStatus = server.statuses.shift()
    if (httpStatus) throw Object.assign(new Error('HTTP error'), { data: { httpStatus, body: '{}' } })
    const form = await new Response(body, { headers: headers as HeadersInit }).formData()
    const film = form.get('file') as File
    const bytes = new Uint8Array(await film.arrayBuffer())
    const isSame = bytes.every((byte, at) => byte === (at % 1000) % 256)
    server.received.push({ name: film.name, type: film.type, size: film.size, isSame })
    return { responseCode: '200', response: '{"link":"/film.mp4"}' }
  }
}

type Server = Window & { server: { statuses: number[]; files: object; received: object[] } }

test("uploads a large video from the phone's storage, also after an expired login, and explains why it failed", async () => {
  const page = await takePhone('worker')
  await page.addInitScript(installFileTransfer)
  const { shown, expectToast } = userActions(page)
  await goTo(page, 'workOrderPackage/pages/submitScheme/submitScheme?id=1')
  async function upload(...statuses: number[]) {
    await page.evaluate((all) => (window as unknown as Server).server.statuses.push(...all), statuses)
    const button = shown.getByRole('button', { name: '选择文件' })
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button.click()])
    // The video is created in the browser, because sending 31 MB there would take seconds.
    await chooser.element().evaluate((input: HTMLInputElement) => {
      const part = Uint8Array.from({ length: 1000 }, (_, at) => at)
      const chosen = new DataTransfer()
      const parts = Array<BlobPart>(31_000).fill(part)
      chosen.items.add(new File(parts, '方案"1".mp4', { type: 'video/mp4' }))
      input.files = chosen.files
      input.dispatchEvent(new Event('change'))
    })
  }
  // After status 401, the app renews the login and tries again.
  await upload(401)
  await page.waitForFunction(() => {
    const { files, received } = (window as unknown as Server).server
    return received.length && !Object.keys(files).length
  })
  const film = { name: '___1_.mp4', type: 'video/mp4', size: 31_000_000, isSame: true }
  expect(await page.evaluate(() => (window as unknown as Server).server.received)).toEqual([film])
  await upload(413)
  await expectToast('文件太大')
  await page.evaluate(() => {
    ;(window as unknown as Phone).answers['Filesystem.writeFile'] = () =>
      Promise.reject(new Error('No space'))
  })
  await upload()
  await expectToast('无法使用手机存储')
})
