/*
 * Starts the app with a simulated phone bridge, and checks that the login and the language come
 * from the phone's storage when the web view's own storage is empty or refuses to write. It also
 * follows the phone's back key from an inner page to the start page and out of the app.
 */
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

test("reads data from the phone's own storage if the web view has lost the data", async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, { ...(await loginStorageOf('owner')), langKey: 'en-gb' })
  await page.goto(inject('app'))
  // Empties the list while reading it, so each check only sees the calls since the previous one.
  const asked = () => page.evaluate(() => (window as unknown as PhoneWindow).asked.splice(0))
  const pressBack = () => page.evaluate(() => (window as unknown as PhoneWindow).pressBack())

  await page.getByRole('button', { name: 'News' }).click()
  await page.getByRole('heading', { name: 'News' }).waitFor()
  await page.waitForFunction(() => 'pressBack' in window)
  await expect.poll(asked).toContain('SplashScreen.hide')
  await pressBack()
  await page.getByRole('heading', { name: 'Index' }).waitFor()
  expect(await asked()).not.toContain('App.exitApp')
  await pressBack()
  await expect.poll(asked).toContain('App.exitApp')
})

test("starts with the login from the phone's storage if the storage of the web view is full", async () => {
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, { ...(await loginStorageOf('owner')), langKey: 'en-gb' })
  await page.addInitScript(() => {
    // Affects localStorage and sessionStorage alike, since both inherit this method.
    Storage.prototype.setItem = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await page.goto(inject('app'))
  await page.getByRole('button', { name: 'News' }).waitFor()
})
