import { randomUUID } from 'node:crypto'
import { expect as playwrightExpect } from '@playwright/test'
import { chromium } from 'playwright-core'
import type { Browser, BrowserContext, Locator, Page } from 'playwright-core'
import { afterEach, beforeAll, beforeEach, inject } from 'vitest'
import type { Config } from '@/config'
import { backEndCookie } from '../sandbox/settings.ts'
import { findChromium } from '../scripts/prerequisites.js'
import { createLoginStorage } from './createLoginStorage'

/**
 * Checks values at once, and what a page shows as soon as it shows it: `await expect(row).toHaveText('已上架')`.
 * `expect.poll(() => …)` waits for whatever else takes its time.
 */
export const expect = playwrightExpect.configure({ timeout: 20_000 })

let browser: Browser | undefined
let backEnd: { name: string; value: string }
let failures: string[] = []

/**
 * Readies the browser for a file of journeys. Each has a local back end to itself, and fails on any error in the console
 * that it did not expect.
 */
export function setUpTestBrowser(opened: 'app' | 'fixture' = 'app') {
  beforeAll(async () => {
    // It serves all files that the same worker runs, and ends with the worker.
    if (!browser?.isConnected())
      browser = await chromium.launch({
        executablePath: findChromium(),
        // They bring a microphone that hears a beep each second.
        args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
      })
    // Whoever asks first has it built.
    await fetch(inject(opened))
  })
  beforeEach(() => void (backEnd = { name: backEndCookie, value: randomUUID() }))
  afterEach(async () => {
    await Promise.all(browser!.contexts().map(close))
    const unexpected = failures
    failures = []
    expect(unexpected).toEqual([])
  })
}

/** Answers that are still on their way to a page fail no journey. */
async function close(context: BrowserContext) {
  await Promise.all(context.pages().map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })))
  await context.close()
}

/** What the phone of somebody who has signed in before has in its storage. */
export const loginStorageOf = (username: string) =>
  createLoginStorage(inject('app'), username, `${backEnd.name}=${backEnd.value}`)

export interface StartOptions {
  /** What the phone has in its storage before the app starts. */
  stored?: Record<string, string>
  /** Console errors that belong to the journey. */
  expected?: RegExp
  /** What this deployment sets otherwise than the local back end's. */
  settings?: Partial<Config>
  /** Pauses last as long as for users. */
  isUnhurried?: boolean
}

/** A new phone with the app open at this address. */
export async function openApp(
  address: string,
  { stored = {}, expected, settings, isUnhurried }: StartOptions = {},
): Promise<Page> {
  const context = await browser!.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    // A page that slides out still has its buttons.
    reducedMotion: 'reduce',
  })
  await context.addInitScript((entries) => {
    if (window !== window.top || location.protocol === 'about:' || sessionStorage.started) return
    sessionStorage.started = 'yes'
    for (const [key, text] of entries) localStorage.setItem(key, text)
  }, Object.entries(stored))
  await context.addInitScript((isUnhurried) => {
    // Half of a journey would be pauses: before a search is sent, or before a page leaves that has said "操作成功".
    const wait: (run: TimerHandler, pause?: number, ...rest: unknown[]) => number = setTimeout
    const isIdle = (pause: number) => !isUnhurried && pause >= 600 && pause <= 3000
    const shorter = (pause = 0) => (isIdle(pause) ? pause / 4 : pause)
    Object.assign(window, {
      setTimeout: (run: TimerHandler, pause?: number, ...rest: unknown[]) =>
        wait(run, shorter(pause), ...rest),
    })
    // Nobody who reads taps as fast as a journey: a tap comes ten seconds after the last one, unless it is meant as a double one.
    const now = performance.now.bind(performance)
    let skipped = 0
    performance.now = () => now() + skipped
    const later = (tap: MouseEvent) => {
      if (tap.detail < 2) skipped += 10_000
      Object.defineProperty(tap, 'timeStamp', { value: tap.timeStamp + skipped })
    }
    if (!isUnhurried) addEventListener('click', later, true)
    // Codes are typed in, as where there is no camera.
    const { mediaDevices } = navigator
    const ask = mediaDevices?.getUserMedia.bind(mediaDevices)
    if (ask)
      mediaDevices.getUserMedia = async (wanted) => {
        if (wanted?.video) throw new DOMException('No camera', 'NotFoundError')
        return ask(wanted)
      }
    const look = new CSSStyleSheet()
    look.replaceSync(`
      /* On a busy machine a short word would be gone before anybody has looked. */
      .over-toast:not(.over-work).fade-leave-active { transition: opacity 5s step-end !important }
    `)
    document.adoptedStyleSheets.push(look)
  }, isUnhurried)
  await context.addCookies([{ ...backEnd, url: inject('app') }])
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

/** Loads the page anew with other texts in what the browser keeps for the tab. Before it leaves, the app would write its own again. */
export async function reloadWithSessionStorage(page: Page, texts: Record<string, string>) {
  await page.evaluate(
    (texts) => addEventListener('pagehide', () => void Object.assign(sessionStorage, texts)),
    texts,
  )
  await page.reload()
}

/** What a console says about an answer that was lost. */
export const lostAnswerError = /ERR_FAILED/

/** Has the back end do what it is asked for next at such an address, while its answer gets lost on the way. */
export const loseNextAnswer = (page: Page, address: string | RegExp) =>
  page.route(
    address,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** Lets the app read nothing but what answers say, as where they come from another origin: not when they were given. */
export async function hideDateHeaders(page: Page) {
  const hide = () => {
    const { get } = Headers.prototype
    Headers.prototype.get = function (name) {
      return /^date$/i.test(name) ? null : get.call(this, name)
    }
  }
  await page.addInitScript(hide)
  // Also from those that are on their way: a clock that is being set tells wild times.
  await page.evaluate(hide)
}

/** The page that the user sees, without those below it, behind other tabs or on their way out. */
export const topPage = (page: Page) =>
  page.locator('.frame:not(.is-below, .is-parked, .page-back-leave-active)')

/** Scrolls to the last one. A list that is drawn anew at that moment is scrolled once more. */
export const scrollToLast = (rows: Locator) =>
  expect(() => rows.last().scrollIntoViewIfNeeded({ timeout: 5000 })).toPass({ timeout: 20_000 })

/** Taps what asks for pictures, and chooses some of these names, which are their titles, too. */
export async function choosePictures(button: Locator, ...names: string[]) {
  const fileOf = (name: string) => ({
    name: `${name}.svg`,
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><title>${name}</title></svg>`,
    ),
  })
  const [chooser] = await Promise.all([button.page().waitForEvent('filechooser'), button.click()])
  await chooser.setFiles(names.map(fileOf))
}

/** Takes a record of the list that has risen, the first one unless it is named. */
export async function pickInSheet(page: Page, text: string | RegExp = '') {
  const sheet = page.locator('.form-sheet:visible').last()
  const list = await sheet.elementHandle()
  const rows = sheet.locator('.form-sheet-body .row:not([aria-busy] *)')
  await rows.filter({ hasText: text }).first().click()
  await list?.waitForElementState('hidden')
}

/** What a user does on the page that he sees. */
export function userActions(page: Page) {
  const shown = topPage(page)
  const field = (name: string) => shown.getByRole('textbox', { name, exact: true })
  return {
    page,
    shown,
    /** The rows that have come; the grey shapes of those that are to come do not count. */
    rows: shown.locator('.list:not([aria-busy]) > li'),
    press: (name: string) => shown.getByRole('button', { name, exact: true }).click(),
    tab: (name: string) => shown.getByRole('tab', { name, exact: true }).click(),
    back: () => shown.getByRole('button', { name: '返回' }).click(),

    field,
    async fill(texts: Record<string, string>) {
      for (const [name, text] of Object.entries(texts)) await field(name).fill(text)
    },
    /** What adds pictures to a row of a form. */
    addPicturesButton: (row: string) =>
      shown.getByRole('group', { name: row, exact: true }).getByRole('button', { name: '选择图片' }),

    /** A tap beside the sheet that is open. */
    tapBesideSheet: () =>
      page
        .locator('.van-overlay:visible:not(.van-fade-leave-active)')
        .last()
        .click({ position: { x: 180, y: 60 } }),
    /** Waits for a toast, each of which is read once. */
    expectToast: (text: string) =>
      page.waitForFunction((text) => {
        const isNew = (toast: HTMLElement) =>
          !toast.closest('.fade-leave-active') || toast.dataset.read !== toast.textContent
        const toasts = [...document.querySelectorAll<HTMLElement>('.toast')].filter(isNew)
        const found = toasts.find(({ textContent }) => textContent.includes(text))
        if (found) found.dataset.read = found.textContent
        return Boolean(found)
      }, text),
    /** Confirms, unless it is to be another of the buttons. */
    async answer(question: string | RegExp, choice?: string) {
      const dialog = page.getByRole('alertdialog').filter({ hasText: question })
      await dialog.getByRole('button', { name: choice }).last().click()
      await expect(dialog).toHaveCount(0)
    },
    /** What the next call of a script service's method says, without what every call carries. */
    async sent(wanted: string) {
      const call = await page.waitForRequest((one) => one.postData()?.includes(`"${wanted}"`) ?? false)
      const { method, tenant_id, user_token, timestamp, sign, ...fields } = call.postDataJSON()
      expect([method, tenant_id, user_token, timestamp, sign].every(Boolean)).toBe(true)
      return fields
    },

    pick: (text?: string | RegExp) => pickInSheet(page, text),
    /** Turns the wheels that have risen, each to a text or not at all, and confirms. */
    async turnWheels(...texts: (string | undefined)[]) {
      const picker = page.locator('.van-picker:visible')
      for (const [at, text] of texts.entries())
        if (text) {
          const wheel = picker.locator('.van-picker-column').nth(at)
          // Where it is a long way off, as the first of a month is from the last, no finger could tap it.
          await wheel.getByRole('button', { name: text, exact: true }).dispatchEvent('click')
        }
      await picker.getByRole('button', { name: '确定' }).click()
      await picker.waitFor({ state: 'detached' })
    },
  }
}
