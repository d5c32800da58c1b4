import type { PreferencesPlugin } from '@capacitor/preferences'
import { shallowReactive } from 'vue'
import { browserTab, isStoredPerTab, initTabStorage } from './browserTab'
import { isKeychainKey, keychain, openKeychain } from './keychain'
import { log } from './log'
import { isNativeApp } from './system'

/**
 * The phone's key-value storage: texts are kept bare, records as JSON text, each under its own key.
 * Reading is synchronous and never fails. What could not be stored (storage full or forbidden) is still known
 * until the app ends, so a full phone does not sign anybody out.
 */
const unsaved = new Map<string, string>()

/** Which change was the last of each key. What is drawn from the storage is drawn anew when that changes. */
const changes = shallowReactive(new Map<string, number>())
let lastChange = 0
const markAsChanged = (key: string) => void changes.set(key, ++lastChange)

const storageFor = (key: string) =>
  isKeychainKey(key) ? keychain : isStoredPerTab(key) ? browserTab : localStorage

export function storedText(key: string): string | undefined {
  changes.get(key)
  if (unsaved.has(key)) return unsaved.get(key)
  try {
    return storageFor(key).getItem(key) ?? undefined
  } catch {
    return undefined
  }
}

/** Nothing when the key is missing, holds "null" or cannot be read as JSON. */
export function storedRecord<T>(key: string): T | undefined {
  const text = storedText(key)
  if (!text) return undefined
  try {
    return (JSON.parse(text) as T | null) ?? undefined
  } catch {
    log('storage', `${key} holds no readable record`)
    return undefined
  }
}

/** Tells whether the value will outlive the app. */
export function storeValue(key: string, value: unknown): boolean {
  const text = typeof value === 'string' ? value : JSON.stringify(value ?? null)
  try {
    storageFor(key).setItem(key, text)
    unsaved.delete(key)
  } catch (error) {
    unsaved.set(key, text)
    log('storage', `${key} could not be stored`, (error as Error).name)
    return false
  } finally {
    markAsChanged(key)
  }
  if (!isKeychainKey(key)) backUp((store) => store.set({ key, value: text }))
  return true
}

export function clearStored(key: string): void {
  unsaved.delete(key)
  try {
    storageFor(key).removeItem(key)
  } catch {
    // Forbidden storage holds nothing to remove.
  }
  markAsChanged(key)
  backUp((store) => store.remove({ key }))
}

/** Removes what a library keeps under keys of its own. */
export function clearStoredByPrefix(prefix: string): void {
  try {
    for (const key of Object.keys(localStorage)) if (key.startsWith(prefix)) localStorage.removeItem(key)
  } catch {
    // Forbidden storage holds nothing to remove.
  }
}

/** iOS empties a web view's storage when the phone runs short of room, so there each key has a copy outside it. */
function backUp(change: (store: PreferencesPlugin) => Promise<unknown>): void {
  if (!isNativeApp) return
  import('@capacitor/preferences')
    .then(({ Preferences }) => change(Preferences))
    .catch((error: Error) => log('storage', 'backup failed', error.message))
}

/**
 * At start-up. On a phone it brings back what the web view lost, and the login and what is private from where they are safe.
 */
export async function restoreStorage(): Promise<void> {
  if (!isNativeApp) return initTabStorage()
  const { Preferences } = await import('@capacitor/preferences')
  const { keys } = await Preferences.keys()
  for (const key of keys) {
    if (storedText(key) !== undefined) continue
    const { value } = await Preferences.get({ key })
    if (value !== null) storeValue(key, value)
  }
  for (const key of await openKeychain(storedText)) {
    localStorage.removeItem(key)
    await Preferences.remove({ key })
  }
}
