import { shallowRef, watchEffect } from 'vue'
import { isDeepEqual, isRecord } from '@/common/json'
import { hasLaterUser } from './browserTab'
import { isPageClosing, mayInputBeSaved } from './dialogs'
import { isOnSystemScreen, isUserAway } from './foreground'
import { openPages, placeOf, reopenPage, topPage } from './router'
import type { Page, PagePlace } from './router'
import { clearStored, storedRecord, storeValue } from './storage'
import { isNativeApp } from './system'

/** A form with the user's input (`data`) and without it (`before`). Both are undefined until the form has loaded. */
export interface OpenForm {
  readonly data?: unknown
  before?: unknown
  /** Whether the form stores its input itself, so that only its page has to open again. */
  readonly isStored?: true
}

/** The page that opens again if the phone or the browser ends the app while the user is elsewhere. */
interface Interruption {
  place: PagePlace
  /** Forms of the page that contain input. */
  forms: OpenForm[]
  /** Whether the back end may already have saved the input. */
  mayBeSaved: boolean
}

const KEY = 'interruption'

/** The forms of all open pages. */
export const openForms = new Set<{ page: Page; form: OpenForm }>()

/** The page that the app has opened again after a restart. */
interface ReopenedPage {
  page: Page
  /** Input that no form has received yet, e.g. because its record is loading. */
  forms: OpenForm[]
  /** Texts that the user had entered. */
  texts: Set<string>
}

let reopened: ReopenedPage | undefined

/** Pages with a request whose response was lost, so the back end may have saved their input. */
const unansweredPages = new WeakSet<Page>()
export function markPageAsUnanswered(): void {
  if (topPage.value) unansweredPages.add(topPage.value)
}

const textsIn = (value: unknown): string[] =>
  Object(value) === value ? Object.values(value as object).flatMap(textsIn) : [String(value)]

const withoutPassword = (field: string, value: unknown) => (/password|secret/i.test(field) ? '' : value)

/** Returns the forms of a page that contain input. */
const filledForms = (page: Page): OpenForm[] =>
  [
    ...(reopened?.page === page ? reopened.forms : []),
    ...[...openForms].flatMap((one) => (one.page === page ? one.form : [])),
  ].filter(({ data, before }) => isRecord(before) && !isDeepEqual(data, before))

/**
 * Stores the uppermost page with input. If there is none, and the user is e.g. taking a photo for the open page, stores the open page.
 */
function storePage(): void {
  const filledPage = openPages.value.filter((page) => filledForms(page).length).at(-1)
  const page = filledPage ?? (isOnSystemScreen.value ? topPage.value : undefined)
  // The input of a closing page is already saved.
  if (!page || isPageClosing()) return clearStored(KEY)
  const interruption: Interruption = {
    place: placeOf(page),
    forms: filledForms(page).flatMap(({ data, before, isStored }) => (isStored ? [] : { data, before })),
    mayBeSaved: unansweredPages.has(page) || mayInputBeSaved(),
  }
  storeValue(KEY, JSON.stringify(interruption, withoutPassword))
}

/**
 * Stores the user's input while he is away, because phones and browsers end apps in the background if they need memory. The stored
 * input is deleted when the user is back.
 */
export function storeInputInBackground(): void {
  const isClosing = shallowRef(false)
  // If the user closes or reloads a browser tab, the browser warns him about unsaved input, and he expects an empty form. Browsers
  // send no such event if they end a tab in the background.
  if (!isNativeApp)
    for (const type of ['pagehide', 'pageshow'])
      addEventListener(type, () => (isClosing.value = type === 'pagehide'))

  // Also runs when the input changes in the background, e.g. after an upload, or when a page closes after it was saved.
  watchEffect(() => (isUserAway.value && !isClosing.value ? storePage() : clearStored(KEY)), {
    flush: 'sync',
  })
}

/**
 * If the phone or the browser has ended the app while the user was elsewhere, opens the stored page again. Returns a message for the
 * user if it did.
 */
export function reopenInterruptedPage(): string | undefined {
  const stored = storedRecord<Interruption>(KEY)
  if (!stored) return undefined
  clearStored(KEY)
  // The user may have signed out in another tab, so the next user of the computer could see his input.
  if (hasLaterUser()) return undefined
  const page = reopenPage(stored.place)
  if (!page) return undefined
  const texts = new Set(textsIn(stored.forms.map(({ data }) => data)))
  for (const text of textsIn(stored.forms.map(({ before }) => before))) texts.delete(text)
  reopened = { page, forms: stored.forms, texts }
  if (stored.mayBeSaved) unansweredPages.add(page)
  return `已回到上次填写的页面，${stored.mayBeSaved ? '内容可能已经提交，请先核对' : '请检查内容'}`
}

/**
 * Returns the texts that the user had entered on the open page before the app was ended. Forms only check entered texts, e.g. a price of
 * "8..5", so they also check these.
 */
export const textsEnteredBeforeRestart = (): ReadonlySet<string> =>
  reopened && reopened.page === topPage.value ? reopened.texts : new Set()

/**
 * Returns the stored input of a form whose page the app has opened again. The next call returns undefined. Forms are recognized by
 * their fields. Half of the fields is enough, because back ends leave out empty fields, and a new version of the app can add some.
 */
export function takeInterruptedInput(page: Page, { before }: OpenForm): OpenForm | undefined {
  if (reopened?.page !== page || !isRecord(before)) return undefined
  const fields = Object.keys(before)
  const at = reopened.forms.findIndex((form) => {
    const stored = Object.keys(form.before as object)
    return 2 * stored.filter((field) => field in before).length >= Math.max(stored.length, fields.length)
  })
  return at < 0 ? undefined : reopened.forms.splice(at, 1)[0]
}

/** Milliseconds for which a photo is kept. Later, the user would no longer know for which record he took it. */
const PHOTO_LIFETIME = 600_000
let photo: { address: string; until: number } | undefined

/** Keeps the address of a photo that the user took before the phone ended the app. */
export function keepInterruptedPhoto(address: string): void {
  if (reopened) photo = { address, until: Date.now() + PHOTO_LIFETIME }
}

/** Returns the address of the photo. The next call returns undefined. */
export function takeInterruptedPhoto(): string | undefined {
  const { address, until = 0 } = photo ?? {}
  photo = undefined
  return Date.now() < until ? address : undefined
}
