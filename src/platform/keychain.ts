import { log } from './log'

interface KeychainPlugin {
  /** Empty when nothing is kept. */
  get(): Promise<{ text: string }>
  set(options: { text: string }): Promise<void>
}

const secretKeys = new Set([
  // What signs the user in, here and at the services beside the back end.
  'CLOUD_ACCESS_TOKEN',
  'CLOUD_REFRESH_TOKEN',
  'CLOUD_USER_ACCESS_TOKEN',
  'CLOUD_USER_KEY',
  'CLOUD_LOGIN_INFO',
  'third_session',
  'token',
  'userData',
  // A worker's identity number, the bank accounts of shops, whose record is kept twice, and the health of customers.
  'worker_userInfo',
  'shop_info',
  'shopId',
  'userForm',
  'sonCombos',
  'edit_report',
])

let plugin: KeychainPlugin | undefined
let storedEntries = new Map<string, string>()

/** On an iPhone these lie in the keychain alone: whatever else an app keeps goes into the phone's backups. */
export const isKeychainKey = (key: string): boolean => Boolean(plugin) && secretKeys.has(key)

/** What lies there is read once, at the start of the app. */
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
 * Opens the keychain, if this phone has one for the app. What an earlier version has kept elsewhere moves there:
 * resolves with its keys, which can then go from their old place.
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
