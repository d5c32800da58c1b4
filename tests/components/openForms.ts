/*
 * Gives component tests a common start: signed in as `owner`, with the form page rendered.
 */
import type { Page } from 'playwright-core'
import { inject } from 'vitest'
import { openApp, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'

/** Opens the test page with the examples of form components. */
export async function openForms(start?: StartOptions): Promise<Page> {
  const address = `${inject('fixture')}/#/adminPackage/pages/feedback/feedback`
  // `start` comes last, so a test can also replace `stored`.
  const page = await openApp(address, { stored: await loginStorageOf('owner'), ...start })
  await page.getByRole('heading', { name: '表单' }).waitFor()
  return page
}
