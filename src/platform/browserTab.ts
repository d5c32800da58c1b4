const LOGIN = 'CLOUD_USER_ACCESS_TOKEN'
const tokenKeys = ['CLOUD_ACCESS_TOKEN', 'CLOUD_REFRESH_TOKEN', 'CLOUD_EXPIRES_IN', LOGIN]

/** What depends on who has signed in, and on the shop that he works in. */
const perTabKeys = [
  ...tokenKeys,
  'CLOUD_USER_KEY',
  'lastUser',
  'CLOUD_PERMISSIONS_KEY',
  'CLOUD_SETTING_KEY',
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

/** What this tab shows. */
const tabValues = new Map<string, string>()
const tab: KeyValueStorage = {
  getItem: (key) => tabValues.get(key) ?? null,
  setItem: (key, text) => void tabValues.set(key, text),
  removeItem: (key) => void tabValues.delete(key),
}

/** For reloads alone, and all of it each time: an iPhone may empty that storage while the page goes on. */
const saveToSession = () => copyPerTabKeys(tab, sessionStorage)

/** Each tab of a browser keeps the user and the shop that it shows, whatever the others go on to. A phone has no tabs. */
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

/** New tabs begin with the user who has signed in last. What the tabs of others write is their own. */
const isLatestUser = () => readLogin(tab)?.user_id === readLogin(localStorage)?.user_id

const writableStorages = () => (isLatestUser() ? [tab, localStorage] : [tab])

/**
 * The newest tokens of a user, for all his tabs: a refresh token works once, and somebody else may lead by now. Each user has a
 * key of his own: tabs that write at once may not see yet what the others have stored.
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
    // The last that is written of a token.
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

/** At the start of the app. A tab that is loaded anew goes on as before, unless nobody is signed in any more. */
export function initTabStorage(): void {
  copyPerTabKeys(readLogin(sessionStorage) && readLogin(localStorage) ? sessionStorage : localStorage, tab)
  saveToSession()
  isOpen = true
  void announceTabUser(readLogin(tab)?.user_id)
}

/** By which the tabs know of each other; not every browser has them. */
const tabLocks = () => (isOpen ? (navigator as Partial<Navigator>).locks : undefined)

const USER_LOCK = 'user '
let releaseUserLock = () => {}
let userLockReleased: Promise<unknown> | undefined

/** Lets the other tabs know whom this one shows from now on. Resolves with whom they show. */
export async function announceTabUser(userId = ''): Promise<string[]> {
  const locks = tabLocks()
  if (!locks) return []
  releaseUserLock()
  await userLockReleased
  const { held = [] } = await locks.query()
  const isShown = new Promise<void>((done) => (releaseUserLock = done))
  // The browser gives it back when the tab is closed.
  userLockReleased = locks.request(USER_LOCK + userId, { mode: 'shared' }, () => isShown)
  const others = held.flatMap(({ name = '' }) =>
    name.startsWith(USER_LOCK) ? name.slice(USER_LOCK.length) : [],
  )
  for (const key of Object.keys(localStorage))
    if (key.startsWith(SHARED_TOKENS) && ![userId, ...others].includes(key.slice(SHARED_TOKENS.length)))
      localStorage.removeItem(key)
  return others
}

/** From now on new tabs begin like this one. */
export function saveForNewTabs(): void {
  if (isOpen) copyPerTabKeys(tab, localStorage)
}

/** Takes over the token that another tab has got for the same user since. Tells whether there is one. */
export function adoptTokenOfOtherTab(): boolean {
  if (!isOpen) return false
  const newest = JSON.parse(localStorage.getItem(sharedTokensKey()) || '{}') as Record<string, string>
  const [own = 0, latest = 0] = [readLogin(tab), parseLogin(newest[LOGIN])].map((one) => one?.loginTime)
  if (latest <= own) return false
  for (const [key, text] of Object.entries(newest)) tab.setItem(key, text)
  saveToSession()
  return true
}

/** Runs while no other tab does the same. */
export const runInOneTabAtATime = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  tabLocks()?.request(name, run) ?? run()
