/*
 * Checks that old addresses lead to their new pages and leave no trace in the browser's history.
 */
import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test.each([
  ['TUI-User-Center/about/about', '关于我们'],
  ['TUI-User-Center/webview/webview?url=https%3A%2F%2Fguide.example', '浏览'],
])('redirects the old address %s to the page "%s"', async (target, title) => {
  const app = inject('app')
  const page = await openApp(`${app}/#/pages/user/user`, { stored: await loginStorageOf('owner') })
  // Gives the history a known entry before the redirect.
  await page.getByRole('button', { name: '意见反馈' }).click()
  await page.waitForURL('**/feedback/feedback')
  await page.evaluate((to) => (location.hash = to), `#/timPackage/pages/${target}`)
  await page.getByRole('heading', { name: title }).waitFor()
  // One step back must suffice. If the old address stayed in the history, it would redirect again.
  await page.goBack()
  await page.waitForURL('**/feedback/feedback')
  await expect(page.getByRole('heading', { name: title })).toHaveCount(0)
})
