import { chromium } from 'playwright-core'
import type { Browser, Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { findChromium } from '../scripts/ready.js'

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

export interface Start {
  /** What the phone has in its storage before the app starts. */
  stored?: Record<string, string>
  /** Console errors that belong to the journey. */
  expected?: RegExp
}

/** A new phone with the app open at this address. */
export async function openApp(address: string, { stored = {}, expected }: Start = {}): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  await context.addInitScript((entries) => {
    if (location.protocol === 'about:' || sessionStorage.started) return
    sessionStorage.started = 'yes'
    for (const [key, text] of entries) localStorage.setItem(key, text)
  }, Object.entries(stored))
  const page = await context.newPage()
  const note = (text: string) => expected?.test(text) || failures.push(text)
  page.on('pageerror', (error) => note(String(error)))
  page.on('console', (line) => line.type() === 'error' && note(line.text()))
  await page.goto(address)
  return page
}
