/*
 * Checks which pages the app shows to somebody who isn't signed in.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser } from '../browser'

setUpTestBrowser()

test('lets a guest open an application page by its address, but redirects other pages to the login page', async () => {
  const at = (route: string) => `${inject('app')}/#/${route}`
  const page = await openApp(at('businessPackage/pages/businessesEntering/businessesEntering'))
  const { shown, press } = userActions(page)
  await expect(shown.getByRole('heading', { name: '商家入驻' })).toBeVisible()
  await press('首页')
  await expect(shown.getByRole('button', { name: '登 录' })).toBeVisible()

  await page.goto(at('adminPackage/pages/appointmentList/index'))
  // The line above changes only the hash of the loaded app. The reload makes the app start at the
  // protected address, too.
  await page.reload()
  await expect(shown.getByRole('button', { name: '登 录' })).toBeVisible()
})
