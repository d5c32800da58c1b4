import type { PreferencesPlugin } from '@capacitor/preferences'
import { shallowReactive } from 'vue'
import { browserTab, isStoredPerTab, initTabStorage } from './browserTab'
import { isKeychainKey, keychain, openKeychain } from './keychain'
import { log } from './log'
import { isNativeApp } from './system'

/**
 * Values that couldn't be saved because the storage is full or not allowed. They are kept until the app ends, so that a full
 * phone doesn't sign the user out.
 */
const unsaved = new Map<string, string>()

/**
 * For each storage key, a number that changes when the stored value changes. The map is reactive, so components that read a
 * stored value are rendered again after a change.
 */
const changes = shallowReactive(new Map<string, number>())
let lastChange = 0
const markAsChanged = (key: string) => void changes.set(key, ++lastChange)

function storageFor(key: string) {
  if (isKeychainKey(key)) return keychain
  if (isStoredPerTab(key)) return browserTab
  // Browsers delete the session storage with the tab, so the next user of the computer can't read the input of its forms.
  return key === 'interruption' && !isNativeApp ? sessionStorage : localStorage
}

export function storedText(key: string): string | undefined {
  changes.get(key)
  if (unsaved.has(key)) return unsaved.get(key)
  try {
    return storageFor(key).getItem(key) ?? undefined
  } catch {
    return undefined
  }
}

/** Returns a stored record. Returns undefined if the key is missing, or contains null or invalid JSON. */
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

/**
 * Stores a text unchanged, and other values as JSON. Returns false if the value can't be saved and will be lost when the app
 * ends.
 */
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
    // If the app isn't allowed to use the storage, there is nothing to remove.
  }
  markAsChanged(key)
  backUp((store) => store.remove({ key }))
}

/** Removes all values whose key begins with `prefix`, e.g. those stored by a library. */
export function clearStoredByPrefix(prefix: string): void {
  try {
    for (const key of Object.keys(localStorage)) if (key.startsWith(prefix)) localStorage.removeItem(key)
  } catch {
    // If the app isn't allowed to use the storage, there is nothing to remove.
  }
}

/**
 * Repeats a change of the web view's storage in the phone's own storage. This copy is needed because iOS deletes the storage of a
 * web view if the phone has little space.
 */
function backUp(change: (store: PreferencesPlugin) => Promise<unknown>): void {
  if (!isNativeApp) return
  import('@capacitor/preferences')
    .then(({ Preferences }) => change(Preferences))
    .catch((error: Error) => log('storage', 'backup failed', error.message))
}

/**
 * Prepares the storage when the app starts. On a phone, restores values that the web view has lost, and reads the login and
 * private data from the keychain.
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
