/*
 * Tests a router that stacks pages on top of each other, in a fixture app instead of the real one.
 * The tests move between pages through window.router, the browser's back and forward, reloads or a
 * changed hash, and then wait for the heading of the top page. The stack, the address and the
 * browser history have to agree after each move. The fixture's pages note in window.heard when
 * they load, show, hide and unload. The helper heard empties that list as it reads it, so each
 * comparison covers the events since the previous one.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser('fixture')

/**
 * `target` is appended to the fixture's address and includes the hash. If it is empty, the app
 * chooses its first page.
 */
const start = async (target = '') =>
  openApp(inject('fixture') + target, { stored: await loginStorageOf('owner') })

const shows = (page: Page, title: string) =>
  topPage(page).getByRole('heading', { name: title, exact: true }).waitFor()
const heard = (page: Page) => page.evaluate(() => window.heard.splice(0))
const address = (page: Page) => new URL(page.url()).hash

const orders = 'adminPackage/pages/mall/order/list' as const
const order = 'adminPackage/pages/mall/order/detail' as const

test('keeps the input and scroll position of a page while other pages are open above it', async () => {
  const page = await start(`/#/${orders}?name=A`)
  await shows(page, 'A')
  // The label contains the page's title, so it finds this field even among the fields of other
  // pages.
  await page.getByLabel('A备注').fill('轻放')
  await topPage(page)
    .locator('.page')
    .evaluate((element) => (element.scrollTop = 900))

  // These characters have a meaning of their own in an address. They have to arrive as &=%26,
  // ?=%3F, ==%3D and %=%25, or the name would be cut off or misread.
  await page.evaluate((route) => window.router.open(route, { name: 'B&?=%' }), order)
  await shows(page, 'B&?=%')
  expect(address(page)).toBe(`#/${order}?name=B%26%3F%3D%25`)
  await page.evaluate((route) => window.router.open(route, { name: 'C' }), order)
  await shows(page, 'C')

  await page.goBack()
  await shows(page, 'B&?=%')
  await page.goForward()
  await shows(page, 'C')
  await page.evaluate(() => window.router.back(2))
  await shows(page, 'A')
  // The browser changes its history asynchronously, so the address can follow later than the page.
  await page.waitForURL(`**/#/${orders}?name=A`)
  await expect(page.getByLabel('A备注')).toHaveValue('轻放')
  await expect(topPage(page).locator('.page')).toHaveJSProperty('scrollTop', 900)
  // Closed pages have to leave the document as well. Otherwise they would pile up below the
  // visible one.
  await expect(page.locator('.frame')).toHaveCount(1)
})

test('tells a page when it loads, is shown, is hidden and unloads', async () => {
  const page = await start(`/#/${orders}?name=A`)
  await shows(page, 'A')
  // The id has 19 digits, more than a JavaScript number can hold exactly, so it has to remain a
  // string.
  await page.evaluate((route) => window.router.open(route, { name: 'B', id: '1468092517364711425' }), order)
  await shows(page, 'B')
  expect(await heard(page)).toEqual([
    'A load {"name":"A"}',
    'A show',
    'A hide',
    'B load {"name":"B","id":"1468092517364711425"}',
    'B show',
  ])
  await topPage(page).getByRole('button', { name: '返回' }).click()
  await shows(page, 'A')
  // The page below is shown again before the closed one unloads, and it isn't loaded a second
  // time.
  expect(await heard(page)).toEqual(['A show', 'B unload'])

  await page.evaluate((route) => window.router.redirect(route, { name: 'D' }), order)
  await shows(page, 'D')
  // A replaced page unloads without a preceding "hide".
  expect(await heard(page)).toEqual(['A unload', 'D load {"name":"D"}', 'D show'])
})

test('keeps the input on tab pages when the user opens another tab, but closes all other pages', async () => {
  const page = await start()
  await shows(page, 'index')
  await page.getByLabel('index备注').fill('今天')
  await page.evaluate((route) => window.router.open(route), orders)
  await shows(page, 'list')
  await page.evaluate(() => window.router.switchTab('pages/user/user'))
  await shows(page, 'user')
  expect(await heard(page)).toContain('list unload')
  await topPage(page).getByRole('button', { name: '工作台' }).click()
  await shows(page, 'index')
  await expect(page.getByLabel('index备注')).toHaveValue('今天')
  // The tab page "user" is only hidden and not unloaded, which is what preserves the input of a
  // tab page.
  expect(await heard(page)).toEqual(['index show', 'user hide'])

  await page.evaluate(() => window.router.relaunch('pages/login/login'))
  await shows(page, 'login')
  // The order in which the closed pages unload doesn't matter here.
  expect(await heard(page)).toEqual(expect.arrayContaining(['index unload', 'user unload']))
  await page.waitForURL('**/#/pages/login/login')
  // The relaunch must leave no earlier page of the app in the history, so going back leads to the
  // blank page from before the start.
  await page.goBack()
  expect(page.url()).toBe('about:blank')
})

test('shows the same page after a reload, and can still go back to the previous page', async () => {
  const page = await start(`/#/${orders}?name=A`)
  await shows(page, 'A')
  await page.evaluate((route) => window.router.open(route, { name: 'B' }), order)
  await shows(page, 'B')
  await page.reload()
  await shows(page, 'B')
  await page.goBack()
  await shows(page, 'A')
  // After the reload, the stack has been built up anew. Opening and closing one more page shows
  // that it still matches the history.
  await page.evaluate((route) => window.router.open(route, { name: 'C' }), order)
  await shows(page, 'C')
  await page.evaluate(() => window.router.back())
  await shows(page, 'A')
})

test('stays on the current page if the user enters an unknown address', async () => {
  const page = await start(`/#/${orders}?name=A`)
  await shows(page, 'A')
  const lines: string[] = []
  page.on('console', (line) => line.text().startsWith('[router]') && lines.push(line.text()))
  await page.evaluate(() => (location.hash = '#/pages/index/index?id=1'))
  await page.waitForURL('**?name=A')
  await page.evaluate(() => window.router.openPageAtPath('/pages/index/index'))
  // Both ways report the same line, the first one without its query "?id=1".
  expect(lines).toEqual(Array(2).fill('[router] no page at /pages/index/index'))
  await page.getByLabel('A备注').fill('还能用')

  await page.evaluate((target) => (location.hash = target), `#/${order}?name=B`)
  await shows(page, 'B')
  await page.goBack()
  await shows(page, 'A')
})

test('keeps the input on a page when the user opens a bookmark of the same page', async () => {
  const page = await start()
  await page.evaluate((route) => window.router.open(route, { name: 'A' }), order)
  await page.getByLabel('A备注').fill('轻放')
  // The link leads to the address that is already open. Reloading the page or opening a second
  // copy would show an empty field.
  await page.evaluate(() => Object.assign(document.createElement('a'), { href: location.hash }).click())
  await expect(page.getByLabel('A备注')).toHaveValue('轻放')
  await page.evaluate(() => window.router.switchTab('pages/user/user'))
  await page.waitForURL('**/#/pages/user/user')
  await shows(page, 'user')
})

test('opens the workbench if the app starts with an unknown address', async () => {
  // The query ends in an incomplete escape sequence, for which decodeURIComponent throws an error.
  // The start has to survive that as well as the unknown path.
  const page = await start('/#/nowhere?%E0%A4%A')
  await shows(page, 'index')
  await page.waitForURL('**/#/pages/home/index')
})

test('shows an error if a page cannot be loaded or rendered', async () => {
  // Calls openApp directly, because start has no way to pass the errors that this test causes on
  // purpose.
  const page = await openApp(`${inject('fixture')}/#/${orders}?name=A`, {
    stored: await loginStorageOf('owner'),
    expected: /no connection|could not|has failed|undefined/,
  })
  await shows(page, 'A')
  for (const route of ['adminPackage/pages/user/about', 'adminPackage/pages/userCode/userCode'] as const) {
    await page.evaluate((target) => window.router.open(target), route)
    await topPage(page).getByText('加载失败，请检查手机网络或重新加载').waitFor()
    // The page with the error still needs a working back button, and the page below must be
    // unharmed for the next round.
    await topPage(page).getByRole('button', { name: '返回' }).click()
    await shows(page, 'A')
  }
})
