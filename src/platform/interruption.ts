import { isRecord } from '@/common/json'
import { reopenPage, topPage, topPagePlace } from './router'
import type { Page, PagePlace } from './router'
import { clearStored, storedRecord, storeValue } from './storage'
import { isNativeApp } from './system'

/** A form with the user's input (`data`) and without it (`before`). Both are undefined until the form has loaded. */
export interface OpenForm {
  readonly data?: unknown
  readonly before?: unknown
}

/** What the user was doing when the app opened the camera or another screen of the phone. */
interface Interruption {
  place: PagePlace
  forms: OpenForm[]
}

const KEY = 'interruption'

export const openForms = new Set<{ page: Page; form: OpenForm }>()

/** The page that the app has opened again, and the input that no form has received yet. */
let reopened: { page?: Page; forms: OpenForm[] } | undefined

const withoutPassword = (field: string, value: unknown) => (/password|secret/i.test(field) ? '' : value)

/**
 * Stores the open page and the input of its forms. Call this before the app opens a screen of the phone, e.g. the camera, because a
 * phone with little memory then ends the app. Returns a function that deletes the stored data when the user is back.
 */
export function storeForInterruption(): () => void {
  if (!isNativeApp) return () => {}
  const shown = [...openForms].filter(({ page, form }) => page === topPage.value && isRecord(form.before))
  const forms = shown.map(({ form: { data, before } }) => ({ data, before }))
  const interruption: Interruption = { place: topPagePlace(), forms }
  storeValue(KEY, JSON.stringify(interruption, withoutPassword))
  return () => clearStored(KEY)
}

/**
 * If the phone has ended the app while the camera or another screen of the phone was open, opens the user's last page again.
 * Returns whether it did.
 */
export function reopenInterruptedPage(): boolean {
  const stored = storedRecord<Interruption>(KEY)
  if (!stored) return false
  clearStored(KEY)
  if (!reopenPage(stored.place)) return false
  reopened = { page: topPage.value, forms: stored.forms }
  return true
}

/** Returns the stored forms of a page that the app has opened again. The caller removes the forms whose input was restored. */
export const interruptedForms = (page: Page): OpenForm[] => (reopened?.page === page ? reopened.forms : [])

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
