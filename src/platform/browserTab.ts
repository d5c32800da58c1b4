const LOGIN = 'CLOUD_USER_ACCESS_TOKEN'
const tokenKeys = ['CLOUD_ACCESS_TOKEN', 'CLOUD_REFRESH_TOKEN', 'CLOUD_EXPIRES_IN', LOGIN]

/** Storage keys whose values depend on the user or on the selected shop. Each browser tab has its own values for these keys. */
const perTabKeys = [
  ...tokenKeys,
  'CLOUD_USER_KEY',
  'lastUser',
  'CLOUD_PERMISSIONS_KEY',
  'shopId',
  'shop_info',
  'user_info',
  'worker_userInfo',
  'appointInfo',
  'firm_info',
  'token',
]

let isOpen = false

type KeyValueStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>

/** Values of the keys in `perTabKeys` for this browser tab. */
const tabValues = new Map<string, string>()
const tab: KeyValueStorage = {
  getItem: (key) => tabValues.get(key) ?? null,
  setItem: (key, text) => void tabValues.set(key, text),
  removeItem: (key) => void tabValues.delete(key),
}

/**
 * Copies the tab's values to the session storage, so that they survive a reload. Always copies all values, because iPhones can
 * empty the session storage while the page is open.
 */
const saveToSession = () => copyPerTabKeys(tab, sessionStorage)

/**
 * Whether each browser tab has its own value for this key, so that several tabs can show different users and shops. The installed
 * app has no tabs.
 */
export const isStoredPerTab = (key: string): boolean => isOpen && perTabKeys.includes(key)

function copyPerTabKeys(from: KeyValueStorage, to: KeyValueStorage): void {
  for (const key of perTabKeys) {
    const text = from.getItem(key)
    if (text === null) to.removeItem(key)
    else to.setItem(key, text)
  }
}

const parseLogin = (text?: string | null) =>
  JSON.parse(text || 'null') as { user_id?: string; loginTime?: number } | null
const readLogin = (place: KeyValueStorage) => parseLogin(place.getItem(LOGIN))

/**
 * Whether this tab shows the user who signed in most recently. New tabs start with the values in the local storage, so only the
 * tabs of this user write there.
 */
const isLatestUser = () => readLogin(tab)?.user_id === readLogin(localStorage)?.user_id

/** Whether another user has signed in later in this browser. Always false in the installed app. */
export const hasLaterUser = (): boolean => isOpen && !isLatestUser()

const writableStorages = () => (isLatestUser() ? [tab, localStorage] : [tab])

/**
 * Prefix of the storage keys for the newest tokens of each user. All tabs of a user share these tokens, because a refresh token
 * works only once. The user's id follows the prefix, so that different users have different keys.
 */
const SHARED_TOKENS = 'tokens '
const sharedTokensKey = () => SHARED_TOKENS + readLogin(tab)?.user_id

export const browserTab = {
  getItem: tab.getItem,
  setItem(key: string, text: string) {
    try {
      writableStorages().forEach((place) => place.setItem(key, text))
    } finally {
      saveToSession()
    }
    // The login is always stored after the tokens. So when the login is stored, all tokens are complete and can be shared with
    // the other tabs.
    if (key !== LOGIN) return
    const tokens = Object.fromEntries(tokenKeys.map((one) => [one, tab.getItem(one)]))
    localStorage.setItem(sharedTokensKey(), JSON.stringify(tokens))
  },
  removeItem(key: string) {
    if (key === LOGIN) localStorage.removeItem(sharedTokensKey())
    writableStorages().forEach((place) => place.removeItem(key))
    saveToSession()
  },
}

/**
 * Prepares the storage of this tab when the app starts. If the local storage still contains a login, a reloaded tab keeps its own
 * user. Otherwise, the tab is signed out.
 */
export function initTabStorage(): void {
  copyPerTabKeys(readLogin(sessionStorage) && readLogin(localStorage) ? sessionStorage : localStorage, tab)
  saveToSession()
  isOpen = true
  void announceTabUser(readLogin(tab)?.user_id)
}

/** Browser API for locks between tabs. Undefined in older browsers and in the installed app. */
const tabLocks = () => (isOpen ? (navigator as Partial<Navigator>).locks : undefined)

const USER_LOCK = 'user '
let releaseUserLock = () => {}
let userLockReleased: Promise<unknown> | undefined

/** Tells the other tabs which user this tab shows. Resolves to the ids of the users in the other tabs. */
export async function announceTabUser(userId = ''): Promise<string[]> {
  const locks = tabLocks()
  if (!locks) return []
  releaseUserLock()
  await userLockReleased
  const { held = [] } = await locks.query()
  const isShown = new Promise<void>((done) => (releaseUserLock = done))
  // The browser releases the lock when the tab is closed.
  userLockReleased = locks.request(USER_LOCK + userId, { mode: 'shared' }, () => isShown)
  const others = held.flatMap(({ name = '' }) =>
    name.startsWith(USER_LOCK) ? name.slice(USER_LOCK.length) : [],
  )
  for (const key of Object.keys(localStorage))
    if (key.startsWith(SHARED_TOKENS) && ![userId, ...others].includes(key.slice(SHARED_TOKENS.length)))
      localStorage.removeItem(key)
  return others
}

/** Saves the login and the selected shop of this tab, so that new tabs start with them. */
export function saveForNewTabs(): void {
  if (isOpen) copyPerTabKeys(tab, localStorage)
}

/** Takes over a newer token that another tab of the same user has received. Returns whether there was a newer token. */
export function adoptTokenOfOtherTab(): boolean {
  if (!isOpen) return false
  const newest = JSON.parse(localStorage.getItem(sharedTokensKey()) || '{}') as Record<string, string>
  const [own = 0, latest = 0] = [readLogin(tab), parseLogin(newest[LOGIN])].map((one) => one?.loginTime)
  if (latest <= own) return false
  for (const [key, text] of Object.entries(newest)) tab.setItem(key, text)
  saveToSession()
  return true
}

/** Runs a function. If another tab is running a function with the same name, waits until that function has ended. */
export const runInOneTabAtATime = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  tabLocks()?.request(name, run) ?? run()
