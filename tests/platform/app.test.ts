/*
 * Journeys through the whole app: its language, its storage, the settings in its HTML page, a
 * release that removes files, and scripts inserted into the page. Each test opens its own page
 * with openApp, mostly with the storage of a signed-in owner, and then judges by what the screen,
 * localStorage or the document shows. Errors that a journey provokes on purpose are passed as a
 * pattern in `expected`.
 */
import { inject, test } from 'vitest'
import type { Config } from '@/config'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const app = (target = '') => inject('app') + target

test('changes the language immediately and keeps it after a reload', async () => {
  const page = await openApp(app('/#/pages/user/user'), { stored: await loginStorageOf('owner') })
  await page.getByRole('heading', { name: '我的' }).waitFor()

  await page.goto(app('/#/adminPackage/pages/user/setting/index'))
  await page.getByRole('button', { name: '语言切换' }).click()
  await page.getByText('英文（全球）').waitFor()
  // Going back has to close the list of languages and stay on the settings page, because the same
  // button is clicked again right afterwards.
  await page.goBack()
  await page.getByText('英文（全球）').waitFor({ state: 'hidden' })
  await page.getByRole('button', { name: '语言切换' }).click()
  await page.getByText('英文（全球）').click()
  await page.getByText('success').waitFor()
  expect(await page.evaluate(() => localStorage.langKey)).toBe('en-gb')
  await page.getByRole('button', { name: 'Work' }).waitFor()

  await page.reload()
  for (const tab of ['Work', 'News', 'User']) await page.getByRole('button', { name: tab }).waitFor()
})

test.each([
  ['an invalid stored shop and an unknown language', { shopId: '{"id', langKey: 'fr' }, true],
  ['a full storage', { filled: 'x' }, false],
])('lets the user change settings in spite of %s', async (_, stored, lasting) => {
  // The filler is counted with all keys and values, including the single 'x' that it replaces. The
  // total becomes 5,242,869 characters, so 11 stay free, too few even for the 17 characters of the
  // key CLOUD_SETTING_KEY.
  const all: Record<string, string> = { ...(await loginStorageOf('owner')), ...stored }
  // Fills the storage almost completely. Browsers can store up to 5,242,880 characters.
  if (!lasting) all.filled = 'x'.repeat(5_242_870 - Object.entries(all).flat().join('').length)
  const page = await openApp(app(), { stored: all })
  // The switch starts as on, so the first click turns it off. The second round expects on, which
  // works only if the app still knew the first choice after the visit to the workbench, even with
  // a full storage.
  for (const wanted of [false, true]) {
    await page.evaluate(() => (location.hash = '#/adminPackage/pages/user/setting/index'))
    await page.getByRole('switch').click()
    await expect(page.getByRole('switch')).toBeChecked({ checked: wanted })
    await page.getByRole('button', { name: '首页' }).click()
    await page.getByRole('button', { name: '工作台' }).waitFor()
  }
  expect(await page.evaluate(() => 'CLOUD_SETTING_KEY' in localStorage)).toBe(lasting)
})

test("reads the app's settings from the HTML page", async () => {
  const tabbarList = [{ text: '收银', pagePath: '/pages/home/index', isTabbar: true }]
  const page = await openApp(app('/'), {
    stored: await loginStorageOf('owner'),
    settings: { tabbarList } as unknown as Config,
  })
  await page.getByRole('button', { name: '收银', exact: true }).waitFor()
})

test('shows a message if the settings in the HTML page are wrong', async () => {
  // A number has no startsWith method, so reading this path throws an error whose text matches the
  // expected pattern.
  const settings = { basePath: 5 as unknown as string }
  const page = await openApp(app(), { settings, expected: /startsWith/ })
  await page.getByText('应用设置有误，无法读取。请联系管理员').waitFor()
})

test('offers a restart if a new release has removed a page, and waits until the user agrees', async () => {
  const page = await openApp(app('/#/pages/user/user'), {
    stored: await loginStorageOf('owner'),
    expected: /404|dynamically imported module|preload|could not be loaded/,
  })
  await page.getByRole('heading', { name: '我的' }).waitFor()
  const { press, answer } = userActions(page)
  // The files disappear after the first page is ready, so just the pages that still have to be
  // loaded are missing.
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await page.evaluate(() => (location.hash = '#/adminPackage/pages/user/setting/index'))
  const question = '需要重新打开应用'
  await answer(question, '取消')
  await press('重新加载')
  await page.getByRole('alertdialog').waitFor()
  // The files must be back before the user agrees, since the restart loads them again.
  await page.unroute('**/assets/**')
  await answer(question)
  await page.getByRole('button', { name: '语言切换' }).waitFor()
})

test('blocks scripts that were inserted into the page', async () => {
  const page = await openApp(app('/'), { expected: /Content Security Policy/ })
  await page.getByPlaceholder('请输入账号').waitFor()
  const hasRun = page.evaluate(() => {
    const script = document.createElement('script')
    script.textContent = 'document.title = "slipped"'
    document.body.append(script)
    // An inline script that is allowed runs during append, so the title already tells the result
    // here.
    return document.title === 'slipped'
  })
  expect(await hasRun).toBe(false)
})
