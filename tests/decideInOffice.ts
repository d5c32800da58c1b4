import type { Page } from 'playwright-core'
import { inject } from 'vitest'

/** Opens the simulated office of the platform, and approves or rejects the latest application there. */
export async function decideInOffice(page: Page, decision: '通过' | '拒绝') {
  const office = await page.context().newPage()
  await office.goto(`${inject('app')}/sandbox/office`)
  const newest = office.locator('form').first()
  await newest.getByRole('button', { name: decision }).click()
  await newest.getByRole('button').first().waitFor({ state: 'detached' })
  await office.close()
}
