/*
 * Simulates several tabs of one browser in a single process and checks which login data, selected
 * shop and drafts they share. A simulated tab consists of its own session storage and its own
 * copies of the app's modules, while the tabs of one test have the local storage in common. The
 * storages are globals, so a test has to make a tab current, by creating, reloading or turning to
 * it, before it runs code of that tab.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { SysUser } from './service'

const storage = () => {
  const kept = new Map<string, string>()
  return {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
    clear: () => kept.clear(),
  }
}

/**
 * Moves the faked clock on by 1 ms for each token, so that a later token also has a later time:
 * the first is made at 1, the second at 2.
 */
let time = 0
const token = (user_id: string, refresh_token = user_id) => {
  vi.setSystemTime(++time)
  return { user_id, refresh_token, access_token: '', expires_in: 9, username: '', tenant_id: '' }
}

/** Starts the app in a new browser tab. To reload an existing tab, pass its session storage (`kept`). */
async function newTab(kept = storage()) {
  // Makes the imports below load the modules afresh. Otherwise a second tab would share the module
  // state of the first.
  vi.resetModules()
  vi.stubGlobal('sessionStorage', kept)
  const { adoptTokenOfOtherTab, initTabStorage } = await import('@/platform/browserTab')
  const drafts = await import('./drafts')
  const { currentShop, saveCurrentShop } = await import('./records')
  const service = await import('./service')
  initTabStorage()
  const tab = {
    ...drafts,
    ...service,
    catchUp: adoptTokenOfOtherTab,
    saveCurrentShop,
    signIn(id: string, shop: string) {
      service.storeNewLogin(token(id))
      service.saveUserInfo({ id } as SysUser)
      saveCurrentShop({ id: shop })
    },
    shown: () => [service.getUser()?.id, currentShop().id, service.getRefreshToken()],
  }
  return {
    ...tab,
    kept,
    /** Makes this browser tab the current one. */
    turnTo() {
      vi.stubGlobal('sessionStorage', kept)
      return tab
    },
    // Keeps the session storage but loads new modules, so what the old ones held in memory is
    // gone.
    reload: () => newTab(kept),
  }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'info').mockImplementation(() => undefined)
  vi.stubGlobal('localStorage', storage())
  vi.stubGlobal('navigator', {})
})

test('keeps the shop of each browser tab and starts a new tab with the last selected shop', async () => {
  const first = await newTab()
  first.signIn('wu', 'fruit')
  const second = await newTab()
  expect(second.shown()).toEqual(['wu', 'fruit', 'wu'])
  second.saveCurrentShop({ id: 'hair' })
  expect(first.turnTo().shown()).toEqual(['wu', 'fruit', 'wu'])
  expect((await first.reload()).shown()).toEqual(['wu', 'fruit', 'wu'])
  expect((await newTab()).shown()).toEqual(['wu', 'hair', 'wu'])
})

test('keeps the selected shop if the browser has cleared the session storage of the tab', async () => {
  const first = await newTab()
  first.signIn('wu', 'fruit')
  const second = await newTab()
  second.saveCurrentShop({ id: 'hair' })
  first.turnTo()
  first.kept.clear()
  // The shop saved last is ‘hair’, yet this tab must stay with ‘fruit’. After the reload below,
  // the memory of the old modules can't supply it any more.
  expect(first.shown()).toEqual(['wu', 'fruit', 'wu'])
  first.saveAccessToken(token('wu', 'renewed'))
  expect((await first.reload()).shown()).toEqual(['wu', 'fruit', 'renewed'])
})

test('keeps the logins and drafts of two browser tabs separate', async () => {
  let first = await newTab()
  first.signIn('wu', 'fruit')
  const beside = await newTab()
  const second = await newTab()
  second.signIn('li', 'hair')
  second.storeDraft('li', 'quote', { amount: '80' })

  first = await first.reload()
  first.saveAccessToken(token('wu', 'renewed'))
  first.saveUserInfo({ id: 'wu', nickName: '许诺' } as SysUser)
  first.storeDraft('wu', 'quote', { amount: '60' })
  expect(first.shown()).toEqual(['wu', 'fruit', 'renewed'])
  expect(first.catchUp()).toBe(false)
  beside.turnTo()
  // The first call takes over the token that the other tab of this user has stored. The second
  // finds nothing newer and returns false.
  expect([beside.catchUp(), beside.catchUp()]).toEqual([true, false])
  expect(beside.shown()).toEqual(['wu', 'fruit', 'renewed'])

  first.turnTo().removeUser()
  for (const { turnTo } of [second, await newTab()]) {
    const { shown, storedDraft } = turnTo()
    expect(shown()).toEqual(['li', 'hair', 'li'])
    expect(storedDraft('li', 'quote')).toEqual({ amount: '80' })
  }
})

test('shares a renewed token between the tabs of a user and signs out all of them', async () => {
  const first = await newTab()
  first.signIn('wu', 'fruit')
  const second = await newTab()
  second.saveAccessToken(token('wu', 'renewed'))
  second.saveCurrentShop({ id: 'hair' })

  first.turnTo()
  expect([first.catchUp(), first.catchUp()]).toEqual([true, false])
  expect(first.shown()).toEqual(['wu', 'fruit', 'renewed'])

  second.turnTo().removeUser()
  // The sign-out in the other tab takes effect here after the reload; until then this tab still
  // knows its user.
  expect(first.turnTo().getUser()?.id).toBe('wu')
  expect((await first.reload()).getUser()).toBeUndefined()
})
