import { beforeEach, expect, test, vi } from 'vitest'
import { catchUp, openTab } from '@/platform/browserTab'
import { draftOf, keepDraft } from './drafts'
import { currentShop, saveCurrentShop } from './records'
import { beginLogin, getRefreshToken, getUser, removeUser, saveAccessToken, saveUserInfo } from './service'
import type { SysUser } from './service'

const storage = () => {
  const kept = new Map<string, string>()
  return {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
  }
}

/** A new tab of the browser. What it gives back turns to it again, and loads it anew if asked to. */
function newTab() {
  const own = storage()
  const turnTo = ({ reload = false } = {}) => {
    vi.stubGlobal('sessionStorage', own)
    if (reload) openTab()
  }
  turnTo({ reload: true })
  return turnTo
}

let time = 0
const token = (user_id: string, refresh_token = user_id) => {
  vi.setSystemTime(++time)
  return { user_id, refresh_token, access_token: '', expires_in: 9, username: '', tenant_id: '' }
}
function signIn(id: string, shop: string) {
  beginLogin(token(id))
  saveUserInfo({ id } as SysUser)
  saveCurrentShop({ id: shop })
}
const shown = () => [getUser()?.id, currentShop().id, getRefreshToken()]

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'info').mockImplementation(() => undefined)
  vi.stubGlobal('localStorage', storage())
  vi.stubGlobal('navigator', {})
})

test('each tab keeps its shop, and a new one begins with the last that was chosen', () => {
  const first = newTab()
  signIn('wu', 'fruit')
  newTab()
  expect(shown()).toEqual(['wu', 'fruit', 'wu'])
  saveCurrentShop({ id: 'hair' })
  for (const reload of [false, true]) {
    first({ reload })
    expect(shown()).toEqual(['wu', 'fruit', 'wu'])
  }
  newTab()
  expect(shown()).toEqual(['wu', 'hair', 'wu'])
})

test('whoever signs in in another tab takes nothing from this one, and gets nothing of it', () => {
  const first = newTab()
  signIn('wu', 'fruit')
  const beside = newTab()
  const second = newTab()
  signIn('li', 'hair')
  keepDraft('li', 'quote', { amount: '80' })

  first({ reload: true })
  saveAccessToken(token('wu', 'renewed'))
  saveUserInfo({ id: 'wu', nickName: '许诺' } as SysUser)
  keepDraft('wu', 'quote', { amount: '60' })
  expect(shown()).toEqual(['wu', 'fruit', 'renewed'])
  expect(catchUp()).toBe(false)
  beside()
  expect([catchUp(), catchUp()]).toEqual([true, false])
  expect(shown()).toEqual(['wu', 'fruit', 'renewed'])

  first()
  removeUser()
  for (const turnTo of [second, newTab()]) {
    turnTo()
    expect(shown()).toEqual(['li', 'hair', 'li'])
    expect(draftOf('li', 'quote')).toEqual({ amount: '80' })
  }
})

test('a token that one tab has renewed serves all of its user; his sign-out ends them with their next start', () => {
  const first = newTab()
  signIn('wu', 'fruit')
  const second = newTab()
  saveAccessToken(token('wu', 'renewed'))
  saveCurrentShop({ id: 'hair' })

  first()
  expect([catchUp(), catchUp()]).toEqual([true, false])
  expect(shown()).toEqual(['wu', 'fruit', 'renewed'])

  second()
  removeUser()
  first()
  expect(getUser()?.id).toBe('wu')
  first({ reload: true })
  expect(getUser()).toBeUndefined()
})
