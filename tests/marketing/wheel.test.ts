/*
 * These browser tests make the poster of a lucky wheel and save it in a plain browser, in a phone
 * app with a native bridge and in WeChat. Each test opens the management page with the owner's
 * login, gets to the poster dialog through `makePoster`, and repeats the save through
 * `savePosterUntil` until the expected message appears. They then check what the save produced: a
 * PNG file, pixels of the canvas, the data given to the phone's plugin, or a preview image.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const address = () => `${inject('app')}/#/adminPackage/pages/mall/turntable/turntableManage`

/**
 * Uses the first row of the list, whichever wheel that is. The returned locator is looked up again
 * on each use, so it can also be used to wait until the dialog is gone.
 */
async function makePoster(page: Page) {
  await userActions(page).rows.first().getByRole('button', { name: '生成海报' }).click()
  return page.getByRole('dialog', { name: '幸运大转盘' })
}

/** Taps "save" until the page shows the given text. */
const savePosterUntil = (page: Page, outcome: string) =>
  expect(async () => {
    // The whole block runs again after a failure, so one tap may come too early without failing
    // the test. The short timeout of 500 ms keeps a missing message from delaying the next tap.
    await page.getByRole('button', { name: '保存海报' }).click()
    await expect(page.getByText(outcome, { exact: true })).toBeVisible({ timeout: 500 })
  }).toPass()

test('shows the participants and winners of a lucky wheel, and saves its poster', async () => {
  const page = await openApp(address(), { stored: await loginStorageOf('owner') })
  const running = userActions(page).rows.filter({ hasText: '冬至暖心抽奖' })
  await expect(running).toContainText(/活动时间：\d{4}-\d\d-\d\d ~ \d{4}-\d\d-\d\d\s*进行中/)
  await expect(running).toContainText('参与人数：326')
  await expect(running).toContainText('中奖人数：58')

  const poster = await makePoster(page)
  // The wait starts before the first tap, because the download could begin before the message is
  // seen and its event would be missed.
  const downloading = page.waitForEvent('download')
  await savePosterUntil(page, '海报已生成')
  const download = await downloading
  expect(download.suggestedFilename()).toBe('幸运大转盘.png')
  const file = await readFile(await download.path())
  expect(file.subarray(1, 4).toString()).toBe('PNG')
  // A PNG file stores its width at byte 16 and its height at byte 20, both as big-endian 32-bit
  // numbers.
  expect([file.readUInt32BE(16), file.readUInt32BE(20)]).toEqual([960, 1650])

  await poster.getByRole('button', { name: '取消' }).click()
  await poster.waitFor({ state: 'hidden' })
})

test("draws a poster even if one of its pictures can't be loaded", async () => {
  const page = await openApp(address(), { stored: await loginStorageOf('owner'), expected: /face-2/ })
  // The promise's executor runs at once and replaces this placeholder, so calling `send` later
  // releases the held background picture. Until then, a save must fail because the poster isn't
  // complete.
  let send = () => {}
  const isAwaited = new Promise<void>((resolve) => (send = resolve))
  await page.route('**/wheel-poster.svg', (route) => isAwaited.then(() => route.continue()))
  await page.route('**/face-2.svg', (route) => route.abort())
  const poster = await makePoster(page)
  await savePosterUntil(page, '海报生成失败~')
  send()
  await page.getByText('海报图片加载失败').waitFor()
  // Returns the red, green, blue and alpha values of one pixel as text. The canvas has three
  // pixels per unit, so (50, 470) reads the pixel at (150, 1410).
  const inkAt = (x: number, y: number) =>
    poster.locator('canvas').evaluate(
      (canvas: HTMLCanvasElement, place) =>
        canvas
          .getContext('2d')!
          .getImageData(...place, 1, 1)
          .data.join(),
      [3 * x, 3 * y] as const,
    )
  await savePosterUntil(page, '海报已生成')
  expect(await inkAt(50, 470)).toBe('255,255,255,255')
  // Checks that the QR code was drawn: its corner must be black.
  expect(await inkAt(236, 456)).toBe('0,0,0,255')
})

test("saves a poster to the phone's photo album if the user allows it", async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
  await page.addInitScript(() => {
    const phone = window as unknown as PhoneWindow & { Capacitor: { PluginHeaders: object[] } }
    phone.Capacitor.PluginHeaders.push({
      name: 'PictureAlbum',
      methods: [{ name: 'add', rtype: 'promise' }],
    })
    phone.answers['Filesystem.writeFile'] = ({ path }) => ({ uri: `file:///cache/${path as string}` })
    phone.answers['PictureAlbum.add'] = (picture) => {
      // The permission is kept in `sessionStorage`, because the test can change it there while the
      // page is running. It is unset at first, so the first save is rejected.
      if (!sessionStorage.isAllowed) throw new Error('The album is closed to the app')
      sessionStorage.saved = JSON.stringify(picture)
    }
  })
  await page.goto(address())
  await makePoster(page)
  await savePosterUntil(page, '海报生成失败~~')
  await page.evaluate(() => (sessionStorage.isAllowed = 'yes'))
  await savePosterUntil(page, '海报已生成')
  expect(await page.evaluate(() => JSON.parse(sessionStorage.saved))).toEqual({
    uri: 'file:///cache/幸运大转盘.png',
    type: 'image/png',
  })
})

test('shows the poster in WeChat, whose browser ignores downloads', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  // An init script only affects pages loaded after it was added. Therefore the test starts on a
  // blank page and opens the real address afterwards.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'userAgent', { value: 'Mobile MicroMessenger/8.0.50' }),
  )
  await page.goto(address())
  await makePoster(page)
  await savePosterUntil(page, '长按图片保存')
  await expect(page.locator('.van-image-preview img')).toHaveAttribute('src', /^data:image\/png;base64,/)
})
