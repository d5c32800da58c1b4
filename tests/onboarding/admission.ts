import type { Page } from 'playwright-core'
import { expect } from '../browser'
import { decideInOffice } from '../decideInOffice'

/** The platform lets in who has just applied, and he signs in. */
export async function approveAndSignIn(page: Page, username: string, password: string) {
  await decideInOffice(page, '通过')
  await page.getByPlaceholder('请输入账号', { exact: true }).fill(username)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登 录' }).click()
  await page.getByRole('heading', { name: '我的待办' }).waitFor()
}

/** Other pages of a service worker need what the workbench learns of him. */
export const waitForWorkerRecord = (page: Page) =>
  expect.poll(() => page.evaluate(() => localStorage.worker_userInfo)).toContain('id')
