import { chromium } from 'playwright-core'
import type { Browser, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, inject } from 'vitest'
import { accounts } from '../sandbox/accounts.ts'
import { defaultSettings } from '../sandbox/settings.ts'
import { findChromium } from '../scripts/ready.js'
import { encryption } from '@/common/encryption'
import { queryText } from '@/common/query'
import type { Config } from '@/config'

let browser: Browser
let failures: string[] = []

/** Starts the browser for a file of journeys; a journey fails on any error in the console that it did not expect. */
export function phone() {
  beforeAll(async () => {
    browser = await chromium.launch({ executablePath: findChromium() })
  })
  afterAll(() => browser.close())
  afterEach(async () => {
    await Promise.all(browser.contexts().map((context) => context.close()))
    const unexpected = failures
    failures = []
    expect(unexpected).toEqual([])
  })
}

/** What the phone of somebody who has signed in before has in its storage. */
export async function signedIn(username: string): Promise<Record<string, string>> {
  const { clientCredential, securityKey, tenant_id } = defaultSettings() as Record<string, string>
  const { password, type } = accounts.find((account) => account.username === username)!
  const ask = async (method: string, path: string, authorization = `Basic ${clientCredential}`) => {
    const headers = { authorization, tenant_id: tenant_id!, 'tenant-id': tenant_id! }
    const answer = await fetch(inject('app') + path, { method, headers })
    return JSON.parse((await answer.text()).replace(/:\s*(\d{16,})/g, ':"$1"'))
  }
  const form = encryption({ data: { username, password }, key: securityKey!, param: ['password'] })
  const token = await ask('POST', `/auth/oauth/token?${queryText({ ...form, grant_type: 'password' })}`)
  const { data } = await ask('GET', '/upms/user/info', `Bearer ${token.access_token}`)
  const expires_in = Date.now() + 1000 * token.expires_in
  return {
    CLOUD_ACCESS_TOKEN: token.access_token,
    CLOUD_REFRESH_TOKEN: token.refresh_token,
    CLOUD_EXPIRES_IN: String(expires_in),
    CLOUD_USER_ACCESS_TOKEN: JSON.stringify({ ...token, expires_in }),
    CLOUD_USER_KEY: JSON.stringify(data.sysUser),
    shopId: JSON.stringify(type === '1' ? null : { id: data.sysUser.shopId }),
    user_info: JSON.stringify(data.sysUser.userId && { id: data.sysUser.userId }),
  }
}

export interface Start {
  /** What the phone has in its storage before the app starts. */
  stored?: Record<string, string>
  /** Console errors that belong to the journey. */
  expected?: RegExp
  /** What this deployment sets otherwise than the local back end's. */
  settings?: Partial<Config>
}

/** A new phone with the app open at this address. */
export async function openApp(
  address: string,
  { stored = {}, expected, settings }: Start = {},
): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  await context.addInitScript((entries) => {
    if (window !== window.top || location.protocol === 'about:' || sessionStorage.started) return
    sessionStorage.started = 'yes'
    for (const [key, text] of entries) localStorage.setItem(key, text)
  }, Object.entries(stored))
  const page = await context.newPage()
  const note = (text: string) => expected?.test(text) || failures.push(text)
  page.on('pageerror', (error) => note(String(error)))
  page.on('console', (line) => line.type() === 'error' && note(`${line.text()} ${line.location().url}`))
  if (settings)
    await page.route(/\/(#.*)?$/, async (route) => {
      const answer = await route.fetch()
      const add = (block: string) => JSON.stringify({ ...JSON.parse(block), ...settings })
      const body = (await answer.text()).replace(
        /(id="settings">)([^<]*)/,
        (_, start, block) => start + add(block),
      )
      await route.fulfill({ response: answer, body })
    })
  await page.goto(address)
  return page
}
