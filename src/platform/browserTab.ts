const LOGIN = 'CLOUD_USER_ACCESS_TOKEN'
const tokenKeys = ['CLOUD_ACCESS_TOKEN', 'CLOUD_REFRESH_TOKEN', 'CLOUD_EXPIRES_IN', LOGIN]

/** What depends on who has signed in, and on the shop that he works in. */
const ownKeys = [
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

type Place = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>

/** What this tab shows. */
const shown = new Map<string, string>()
const tab: Place = {
  getItem: (key) => shown.get(key) ?? null,
  setItem: (key, text) => void shown.set(key, text),
  removeItem: (key) => void shown.delete(key),
}

/** For reloads alone, and all of it each time: an iPhone may empty that storage while the page goes on. */
const keep = () => copy(tab, sessionStorage)

/** Each tab of a browser keeps the user and the shop that it shows, whatever the others go on to. A phone has no tabs. */
export const isOfTab = (key: string) => isOpen && ownKeys.includes(key)

function copy(from: Place, to: Place): void {
  for (const key of ownKeys) {
    const text = from.getItem(key)
    if (text === null) to.removeItem(key)
    else to.setItem(key, text)
  }
}

const loginOf = (text?: string | null) =>
  JSON.parse(text || 'null') as { user_id?: string; loginTime?: number } | null
const loginIn = (place: Place) => loginOf(place.getItem(LOGIN))

/** New tabs begin with the user who has signed in last. What the tabs of others write is their own. */
const isLeading = () => loginIn(tab)?.user_id === loginIn(localStorage)?.user_id

const places = () => (isLeading() ? [tab, localStorage] : [tab])

/**
 * The newest tokens of a user, for all his tabs: a refresh token works once, and somebody else may lead by now. Each user has a
 * key of his own: tabs that write at once may not see yet what the others have stored.
 */
const SHARED = 'tokens '
const sharedKey = () => SHARED + loginIn(tab)?.user_id

export const browserTab = {
  getItem: tab.getItem,
  setItem(key: string, text: string) {
    try {
      places().forEach((place) => place.setItem(key, text))
    } finally {
      keep()
    }
    // The last that is written of a token.
    if (key !== LOGIN) return
    const tokens = Object.fromEntries(tokenKeys.map((one) => [one, tab.getItem(one)]))
    localStorage.setItem(sharedKey(), JSON.stringify(tokens))
  },
  removeItem(key: string) {
    if (key === LOGIN) localStorage.removeItem(sharedKey())
    places().forEach((place) => place.removeItem(key))
    keep()
  },
}

/** At the start of the app. A tab that is loaded anew goes on as before, unless nobody is signed in any more. */
export function openTab(): void {
  copy(loginIn(sessionStorage) && loginIn(localStorage) ? sessionStorage : localStorage, tab)
  keep()
  isOpen = true
  void showUser(loginIn(tab)?.user_id)
}

/** By which the tabs know of each other; not every browser has them. */
const tabLocks = () => (isOpen ? (navigator as Partial<Navigator>).locks : undefined)

const SHOWN = 'user '
let leave = () => {}
let hasLeft: Promise<unknown> | undefined

/** Lets the other tabs know whom this one shows from now on. Resolves with whom they show. */
export async function showUser(userId = ''): Promise<string[]> {
  const locks = tabLocks()
  if (!locks) return []
  leave()
  await hasLeft
  const { held = [] } = await locks.query()
  const isShown = new Promise<void>((done) => (leave = done))
  // The browser gives it back when the tab is closed.
  hasLeft = locks.request(SHOWN + userId, { mode: 'shared' }, () => isShown)
  const others = held.flatMap(({ name = '' }) => (name.startsWith(SHOWN) ? name.slice(SHOWN.length) : []))
  for (const key of Object.keys(localStorage))
    if (key.startsWith(SHARED) && ![userId, ...others].includes(key.slice(SHARED.length)))
      localStorage.removeItem(key)
  return others
}

/** From now on new tabs begin like this one. */
export function saveForNewTabs(): void {
  if (isOpen) copy(tab, localStorage)
}

/** Takes over the token that another tab has got for the same user since. Tells whether there is one. */
export function catchUp(): boolean {
  if (!isOpen) return false
  const newest = JSON.parse(localStorage.getItem(sharedKey()) || '{}') as Record<string, string>
  const [own = 0, latest = 0] = [loginIn(tab), loginOf(newest[LOGIN])].map((one) => one?.loginTime)
  if (latest <= own) return false
  for (const [key, text] of Object.entries(newest)) tab.setItem(key, text)
  keep()
  return true
}

/** Runs while no other tab does the same. */
export const oneTabAtATime = <Result>(name: string, run: () => Promise<Result>): Promise<Result> =>
  tabLocks()?.request(name, run) ?? run()
