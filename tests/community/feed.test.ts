import { inject, test } from 'vitest'
import {
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  scrollToLast,
} from '../browser'

setUpTestBrowser()

async function openFeed() {
  const address = `${inject('app')}/#/findPackage/pages/find/find`
  return userActions(
    await openApp(address, { stored: await loginStorageOf('owner'), expected: lostAnswerError }),
  )
}

test('lists the posts of a category without duplicates, and opens a post after a tap', async () => {
  const { page, rows, tab, back } = await openFeed()
  await expect(rows.nth(9)).toBeVisible()
  await scrollToLast(rows)
  await expect(rows).toHaveCount(19)
  const keys = await rows.evaluateAll((all) => all.map((row) => row.dataset.key))
  expect(new Set(keys).size).toBe(19)

  await tab('员工带教')
  await expect(rows.first()).toContainText('新来的小妹')
  await rows.first().getByRole('button', { name: '新来的小妹' }).click()
  await expect(page).toHaveURL(/themeDetail\?dynamic_id=\d{19}&user_id=\d{19}$/)
  await back()
  await expect(rows.first()).toContainText('新来的小妹')
})

test('shows the like of a post on all pages, and removes the like if the back end refuses it', async () => {
  const { page, press, back, expectToast, rows } = await openFeed()
  const thumb = rows.filter({ hasText: '冬至前一天' }).first().getByRole('button', { name: '点赞' })
  const isPraised = async (on: boolean) => {
    await expect(thumb).toHaveText(on ? '1' : '0')
    await expect(thumb).toHaveAttribute('aria-pressed', String(on))
  }
  await page.route(
    '**/php/router/rest',
    (route) => route.fulfill({ json: { code: 1, message: '您已被禁言' } }),
    { times: 1 },
  )
  await thumb.click()
  await expectToast('您已被禁言')
  await isPraised(false)

  await thumb.click()
  await isPraised(true)
  await press('#冬至备货')
  await isPraised(true)
  await thumb.click()
  await isPraised(false)
  await back()
  await isPraised(false)
})

test("shows a like on the post's page while the like is still being sent, and sends it only once", async () => {
  const { page, shown, rows } = await openFeed()
  const row = rows.filter({ hasText: '冬至前一天' }).first()
  let release = () => {}
  const held = new Promise<void>((done) => (release = done))
  let count = 0
  await page.route('**/php/router/rest', async (route) => {
    count++
    await held
    await route.continue()
  })
  await row.getByRole('button', { name: '点赞' }).click()
  await row.getByRole('button', { name: '冬至前一天' }).click()
  const thumb = shown.locator('.foot').getByRole('button', { name: '点赞' })
  await expect(thumb).toHaveAttribute('aria-pressed', 'true')
  await thumb.click()
  const answered = page.waitForResponse('**/php/router/rest')
  release()
  await (await answered).finished()
  await expect(thumb).toHaveAttribute('aria-pressed', 'true')
  expect(count).toBe(1)
})

test('opens a topic whose name contains special characters', async () => {
  const { page, shown, press } = await openFeed()
  await press('#年货 5% 返现&包邮')
  await expect(shown.getByRole('heading', { name: '#年货 5% 返现&包邮' })).toBeVisible()
  await expect(shown.getByText('1阅读')).toBeVisible()
  await page.reload()
  await expect(shown.getByRole('heading', { name: '#年货 5% 返现&包邮' })).toBeVisible()
  await expect(shown.getByText('暂无相关数据')).toBeVisible()
})

test('also reloads the topics when the user retries a feed that failed to load', async () => {
  const { page, shown, rows, press } = await openFeed()
  await expect(rows.nth(9)).toBeVisible()
  await page.route('**/php/router/rest**', (route) => route.abort())
  await page.reload()
  await expect(shown.getByRole('button', { name: '重新加载' })).toBeVisible()
  await page.unrouteAll()
  await press('重新加载')
  await expect(rows.nth(9)).toBeVisible()
  await expect(shown.getByRole('button', { name: '#冬至备货' })).toBeVisible()
})
