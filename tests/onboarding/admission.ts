import type { Page } from 'playwright-core'
import { expect } from '../browser'
import { decideInOffice } from '../decideInOffice'

/**
 * Approves the latest application as the platform, and signs in with the new account. Waits for a heading of the account's
 * workbench.
 */
export async function approveAndSignIn(page: Page, username: string, password: string, heading = '我的待办') {
  await decideInOffice(page, '通过')
  await page.getByPlaceholder('请输入账号', { exact: true }).fill(username)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByRole('heading', { name: heading }).waitFor()
}

/** Waits until the workbench has loaded the worker's record, which other pages need. */
export const waitForWorkerRecord = (page: Page) =>
  expect.poll(() => page.evaluate(() => localStorage.worker_userInfo)).toContain('id')
