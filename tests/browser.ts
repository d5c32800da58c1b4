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
 * Checks a value or an element of the page. For an element, waits until the check succeeds:
 * `await expect(row).toHaveText('已上架')`. For a value that changes, use `expect.poll(() => …)`.
 */
export const expect = playwrightExpect.configure({ timeout: 20_000 })

/** Maximum delay of requests in milliseconds. The same variable delays the responses, see `serve.ts`. */
const lateBy = Number(process.env.LATE ?? 0)

let browser: Browser | undefined
let backEnd: { name: string; value: string }
let failures: string[] = []

/**
 * Starts the browser for the tests of a file. Each test gets its own local back end, and fails if there are unexpected errors in
 * the browser's console.
 */
export function setUpTestBrowser(opened: 'app' | 'fixture' = 'app') {
  beforeAll(async () => {
    // Several test files share a browser. It closes when Vitest ends the process.
    if (!browser?.isConnected())
      browser = await chromium.launch({
        executablePath: findChromium(),
        // Provides a simulated microphone that beeps once a second.
        args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
      })
    // The first request builds the app, so that the first test doesn't have to wait for the build.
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

/** Closes a browser window after a test. Pending responses are ignored, because they would make the test fail. */
async function close(context: BrowserContext) {
  await Promise.all(context.pages().map((page) => page.unrouteAll({ behavior: 'ignoreErrors' })))
  await context.close()
}

/** Signs in with a sample account. Returns the phone's storage after the sign-in. */
export const loginStorageOf = (username: string) =>
  createLoginStorage(inject('app'), username, `${backEnd.name}=${backEnd.value}`)

export interface StartOptions {
  /** Entries of the phone's storage when the app starts. */
  stored?: Record<string, string>
  /** Console errors that don't make the test fail. */
  expected?: RegExp
  /** App settings for this test. They replace the usual settings with the same names. */
  settings?: Partial<Config>
  /**
   * Whether the app itself has opened the page earlier, e.g. before a reload. Otherwise, a link opens the page, and the page shows
   * no texts and amounts from its address.
   */
  isOpenedByApp?: boolean
  /** Whether the app's pauses are as long as for real users, e.g. before a search starts. By default, they are shortened. */
  isUnhurried?: boolean
  /** Whether to open the app at a PC with a mouse and a keyboard, instead of on a phone. */
  isAtPc?: boolean
}

const phone = { viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true }

/** Opens the app on a new phone, or at a PC. */
export async function openApp(
  address: string,
  { stored = {}, expected, settings, isOpenedByApp, isUnhurried, isAtPc }: StartOptions = {},
): Promise<Page> {
  const context = await browser!.newContext({
    ...(isAtPc ? { viewport: { width: 1366, height: 768 } } : phone),
    // Turns off animations, so that the buttons of a closed page disappear immediately.
    reducedMotion: 'reduce',
  })
  await context.addInitScript((entries) => {
    if (window !== window.top || location.protocol === 'about:' || sessionStorage.started) return
    sessionStorage.started = 'yes'
    for (const [key, text] of entries) localStorage.setItem(key, text)
  }, Object.entries(stored))
  if (isOpenedByApp)
    await context.addInitScript(() => history.state ?? history.replaceState({ key: 0, at: 0 }, ''))
  if (lateBy)
    await context.addInitScript((lateBy) => {
      const [send, wait] = [fetch, setTimeout]
      let previous: Promise<unknown> = Promise.resolve()
      // Requests keep their order.
      window.fetch = async (...request) => {
        const pause = new Promise((done) => wait(done, Math.random() * lateBy))
        await (previous = Promise.all([previous, pause]))
        return send(...request)
      }
    }, lateBy)
  await context.addInitScript((isUnhurried) => {
    // Shortens pauses of the app, e.g. before a search starts or before a page closes. They would take half of the test time.
    const wait: (run: TimerHandler, pause?: number, ...rest: unknown[]) => number = setTimeout
    const isIdle = (pause: number) => !isUnhurried && pause >= 600 && pause <= 3000
    const shorter = (pause = 0) => (isIdle(pause) ? pause / 4 : pause)
    Object.assign(window, {
      setTimeout: (run: TimerHandler, pause?: number, ...rest: unknown[]) =>
        wait(run, shorter(pause), ...rest),
    })
    // The app ignores a tap that follows another tap too soon, because users tap twice by accident. Tests tap faster than users,
    // so the clock is moved ahead by ten seconds at each tap, except at the second tap of a double tap.
    const now = performance.now.bind(performance)
    let skipped = 0
    performance.now = () => now() + skipped
    const later = (tap: MouseEvent) => {
      // Clicks by the keyboard are never ignored.
      if (!tap.detail) return
      if (tap.detail < 2) skipped += 10_000
      Object.defineProperty(tap, 'timeStamp', { value: tap.timeStamp + skipped })
    }
    if (!isUnhurried) addEventListener('click', later, true)
    // Pretends that the phone has no camera, so that tests can type in QR codes and barcodes instead of scanning them.
    const { mediaDevices } = navigator
    const ask = mediaDevices?.getUserMedia.bind(mediaDevices)
    if (ask)
      mediaDevices.getUserMedia = async (wanted) => {
        if (wanted?.video) throw new DOMException('No camera', 'NotFoundError')
        return ask(wanted)
      }
    // Browsers of Android phones have no PDF viewer. Chromium has one on some computers.
    Object.defineProperty(navigator, 'pdfViewerEnabled', { value: false })
    const look = new CSSStyleSheet()
    look.replaceSync(`
      /* Toasts stay for five more seconds, because a test on a slow computer could miss them. */
      .over-toast:not(.over-work).fade-leave-active { transition: opacity 5s step-end !important }
    `)
    document.adoptedStyleSheets.push(look)
  }, isUnhurried)
  await context.addCookies([{ ...backEnd, url: inject('app') }])
  // Keeps Playwright's interception of requests turned on. If it were turned off when the last route of a test ends, a request
  // that is sent at that moment could hang forever.
  await context.route('**/never-requested', () => undefined)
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

/**
 * Reloads the page with the given texts in the session storage. Writes them as late as possible, because the app saves its own
 * texts when the page closes.
 */
export async function reloadWithSessionStorage(page: Page, texts: Record<string, string>) {
  await page.evaluate(
    (texts) => addEventListener('pagehide', () => void Object.assign(sessionStorage, texts)),
    texts,
  )
  await page.reload()
}

/** Simulates that the browser ends the tab in the background, and that the user returns to it. */
export async function restartTab(page: Page) {
  const stored = await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' })
    document.dispatchEvent(new Event('visibilitychange'))
    return { ...sessionStorage }
  })
  await reloadWithSessionStorage(page, stored)
}

/** Console error that appears after the response to a request was lost. */
export const lostAnswerError = /ERR_FAILED/

/** Sends the next request to a URL to the back end, but drops the response. */
export const loseNextAnswer = (page: Page, address: string | RegExp) =>
  page.route(
    address,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

/** Hides the `date` header of responses from the app. Browsers also hide this header if the back end has another origin. */
export async function hideDateHeaders(page: Page) {
  const hide = () => {
    const { get } = Headers.prototype
    Headers.prototype.get = function (name) {
      return /^date$/i.test(name) ? null : get.call(this, name)
    }
  }
  await page.addInitScript(hide)
  // `addInitScript` only affects pages that are opened later, so the header is also hidden on the open page.
  await page.evaluate(hide)
}

/** Returns the page that the user sees. Leaves out closing pages and pages that are covered. */
export const topPage = (page: Page) =>
  page.locator('.frame:not(.is-below, .is-parked, .page-back-leave-active)')

/** Scrolls to the last row of a list. Tries again if the list changes meanwhile. */
export const scrollToLast = (rows: Locator) =>
  expect(() => rows.last().scrollIntoViewIfNeeded({ timeout: 5000 })).toPass({ timeout: 20_000 })

/**
 * Taps a button that adds pictures, and selects picture files with the given names. Each picture contains its name as a title.
 */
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

/** Selects pictures in a form and waits until their upload has ended. Before that, the form can't be submitted. */
export async function uploadPictures(button: Locator, ...names: string[]) {
  await Promise.all([button.page().waitForRequest(/\/file\/upload/), choosePictures(button, ...names)])
  await expect(button.page().locator('.up').getByText('上传中')).toHaveCount(0)
}

/** Selects the row with this text in the open sheet. Without a text, selects the first row. */
export async function pickInSheet(page: Page, text: string | RegExp = '') {
  const sheet = page.locator('.form-sheet:visible').last()
  const list = await sheet.elementHandle()
  const rows = sheet.locator('.form-sheet-body .row:not([aria-busy] *)')
  await rows.filter({ hasText: text }).first().click()
  await list?.waitForElementState('hidden')
}

/** Returns functions that act on the visible page like a user, e.g. tap a button. */
export function userActions(page: Page) {
  const shown = topPage(page)
  const field = (name: string) => shown.getByRole('textbox', { name, exact: true })
  return {
    page,
    shown,
    /** Loaded rows of the list, without placeholders. */
    rows: shown.locator('.list:not([aria-busy]) > li'),
    /** Taps the button with exactly this name. */
    press: (name: string) => shown.getByRole('button', { name, exact: true }).click(),
    tab: (name: string) => shown.getByRole('tab', { name, exact: true }).click(),
    back: () => shown.getByRole('button', { name: '返回' }).click(),

    field,
    async fill(texts: Record<string, string>) {
      for (const [name, text] of Object.entries(texts)) await field(name).fill(text)
    },
    /** Returns the button that adds pictures in a form row. */
    addPicturesButton: (row: string) =>
      shown.getByRole('group', { name: row, exact: true }).getByRole('button', { name: '选择图片' }),

    /** Taps outside the open sheet. */
    tapBesideSheet: () =>
      page
        .locator('.van-overlay:visible:not(.van-fade-leave-active)')
        .last()
        .click({ position: { x: 180, y: 60 } }),
    /** Waits for a toast with this text. A toast that was already checked doesn't count again while it fades out. */
    expectToast: (text: string) =>
      page.waitForFunction((text) => {
        const isNew = (toast: HTMLElement) =>
          !toast.closest('.fade-leave-active') || toast.dataset.read !== toast.textContent
        const toasts = [...document.querySelectorAll<HTMLElement>('.toast')].filter(isNew)
        const found = toasts.find(({ textContent }) => textContent.includes(text))
        if (found) found.dataset.read = found.textContent
        return Boolean(found)
      }, text),
    /** Taps a button in the dialog with this question, by default the button that confirms. */
    async answer(question: string | RegExp, choice?: string) {
      const dialog = page.getByRole('alertdialog').filter({ hasText: question })
      await dialog.getByRole('button', { name: choice }).last().click()
      await expect(dialog).toHaveCount(0)
    },
    /**
     * Waits for the next request that contains the given text as a method, command, field name or value. Returns the request's
     * fields, without the ones that every request has, e.g. the signature.
     */
    async sent(wanted: string) {
      const call = await page.waitForRequest((one) => one.postData()?.includes(`"${wanted}"`) ?? false)
      const { method, tenant_id, user_token, timestamp, sign, ...fields } = call.postDataJSON()
      expect([method, tenant_id, user_token, timestamp, sign].every(Boolean)).toBe(true)
      return fields
    },

    pick: (text?: string | RegExp) => pickInSheet(page, text),
    /** Selects a text in each column of the open picker and confirms. `undefined` leaves a column unchanged. */
    async turnWheels(...texts: (string | undefined)[]) {
      const picker = page.locator('.van-picker:visible')
      for (const [at, text] of texts.entries())
        if (text) {
          const wheel = picker.locator('.van-picker-column').nth(at)
          // The option can be far outside the visible part of the column, where a real tap isn't possible.
          await wheel.getByRole('button', { name: text, exact: true }).dispatchEvent('click')
        }
      await picker.getByRole('button', { name: '确定' }).click()
      await picker.waitFor({ state: 'detached' })
    },
  }
}
