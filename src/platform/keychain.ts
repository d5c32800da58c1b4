import { log } from './log'

interface KeychainPlugin {
  /** Returns the stored data as text, or an empty text if nothing is stored. */
  get(): Promise<{ text: string }>
  set(options: { text: string }): Promise<void>
}

const secretKeys = new Set([
  // Tokens and login data for the back end and other services.
  'CLOUD_ACCESS_TOKEN',
  'CLOUD_REFRESH_TOKEN',
  'CLOUD_USER_ACCESS_TOKEN',
  'CLOUD_USER_KEY',
  'CLOUD_LOGIN_INFO',
  'third_session',
  'token',
  'userData',
  // Personal data: ID numbers of workers, bank accounts of shops (stored under two keys) and health data of customers.
  'worker_userInfo',
  'shop_info',
  'shopId',
  'userForm',
  'sonCombos',
  'edit_report',
  // Input of the open forms while the user is in another app.
  'interruption',
])

let plugin: KeychainPlugin | undefined
let storedEntries = new Map<string, string>()

/**
 * Whether values with this storage key are stored in the iPhone's keychain. The keychain is for private data, because all other
 * data of the app becomes part of the phone's backups.
 */
export const isKeychainKey = (key: string): boolean => Boolean(plugin) && secretKeys.has(key)

/** Access to the values in the keychain. The values are read once when the app starts. */
export const keychain = {
  getItem: (key: string) => storedEntries.get(key) ?? null,
  setItem(key: string, text: string) {
    storedEntries.set(key, text)
    saveEntries()
  },
  removeItem(key: string) {
    if (storedEntries.delete(key)) saveEntries()
  },
}

const toJson = (entries: Iterable<[string, string]>) => JSON.stringify(Object.fromEntries(entries))

function saveEntries(): void {
  plugin
    ?.set({ text: toJson(storedEntries) })
    .catch((error: Error) => log('keychain', 'not saved', error.message))
}

/**
 * Opens the iPhone's keychain, if available. Also moves private data that an older version of the app stored elsewhere to the
 * keychain. Resolves to the keys of the moved data, so that the caller can delete the old copies.
 */
export async function openKeychain(readOldValue: (key: string) => string | undefined): Promise<string[]> {
  const { Capacitor, registerPlugin } = await import('@capacitor/core')
  if (!Capacitor.isPluginAvailable('LoginKeychain')) return []
  const opened = registerPlugin<KeychainPlugin>('LoginKeychain')
  const { text } = await opened.get()
  const all = new Map(Object.entries<string>(JSON.parse(text || '{}')))
  const old = [...secretKeys].filter((key) => readOldValue(key) !== undefined)
  for (const key of old) all.set(key, readOldValue(key)!)
  if (old.length) await opened.set({ text: toJson(all) })
  storedEntries = all
  plugin = opened
  return old
}
