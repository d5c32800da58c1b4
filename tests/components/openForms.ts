import type { Page } from 'playwright-core'
import { inject } from 'vitest'
import { openApp, signedIn } from '../phone'
import type { Start } from '../phone'

/** The page with every component of forms. */
export async function openForms(start?: Start): Promise<Page> {
  const address = `${inject('fixture')}/#/adminPackage/pages/feedback/feedback`
  const page = await openApp(address, { stored: await signedIn('owner'), ...start })
  await page.getByRole('heading', { name: '表单' }).waitFor()
  return page
}
