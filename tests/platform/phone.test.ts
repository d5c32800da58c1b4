import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, loginStorageOf, openApp, setUpTestBrowser, userActions } from '../browser'

setUpTestBrowser()

type Phone = Window & PhoneWindow

/** Signs in on a simulated phone, whose camera and album stay open until the app ends. */
async function takePhone(username: string) {
  const page = await openApp('about:blank', { expected: /status of (401|413)/ })
  await page.addInitScript(installPhoneBridge, await loginStorageOf(username))
  await page.addInitScript(() => {
    const { answers } = window as unknown as Phone
    answers['Camera.getPhoto'] = answers['Camera.pickImages'] = () => new Promise(() => undefined)
  })
  return page
}

const goTo = (page: Page, path: string) => page.goto(`${inject('app')}/#/${path}`)

/** Ends the app while it waits for the camera or the album, and starts it again. */
async function endAppDuring(page: Page, call: string) {
  await page.waitForFunction((call) => (window as unknown as Phone).asked.includes(call), call)
  await page.goto('about:blank')
  await page.goto(inject('app'))
}

const post = 'findPackage/pages/publishTheme/publishTheme'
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

test('restores no input if a colleague has changed the record meanwhile', async () => {
  const page = await takePhone('owner')
  const { shown, field, fill, expectToast } = userActions(page)
  await goTo(page, `adminPackage/pages/mall/addGoods/index?edit=true&id=${sampleIdGenerator('goodsspu')()}`)
  await fill({ '名称:': '新名称' })
  await shown.getByRole('button', { name: '选择图片' }).first().click()
  await page.getByRole('button', { name: '拍照' }).click()
  await page.route(/\/mall\/goodsspu\/\d+$/, async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    await route.fulfill({ response, json: { ...reply, data: { ...data, name: '同事改的名称' } } })
  })
  await endAppDuring(page, 'Camera.getPhoto')
  await expectToast('刚才填写的内容没有恢复')
  await expect(field('名称:')).toHaveValue('同事改的名称')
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
