/*
 * Checks what a sign-in, a renewed token and a sign-out leave in storage and in `globalData`,
 * using a map with limited space as `localStorage` and a fixed clock. Before each test, the last
 * login is removed and an empty storage installed. `globalData` outlives the single test, so a
 * test that sets `isDev` resets it at its end. Where the stored format matters, the tests read the
 * map directly, otherwise they use the getters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { storedDraft, storeDraft, UNSENT_MESSAGES } from './drafts'
import { globalData } from './globalData'
import { currentShop, saveCurrentShop } from './records'
import * as service from './service'
import type { TokenRecord } from './service'

/** Storage with limited space, measured in characters. */
class Storage extends Map<string, string> {
  room = 1e6
  getItem = (key: string) => this.get(key) ?? null
  removeItem = (key: string) => this.delete(key)
  setItem(key: string, text: string) {
    // The old value of the same key isn't counted, because the new text replaces it.
    const used = [...this].reduce((sum, [name, value]) => (name === key ? sum : sum + value.length), 0)
    if (used + text.length > this.room) throw new DOMException('full', 'QuotaExceededError')
    this.set(key, text)
  }
}

let storage: Storage
/**
 * Creates a new object for each call, because `saveAccessToken` changes its argument: `expires_in`
 * turns from seconds into a time.
 */
const answer = (fields: Partial<TokenRecord> = {}): TokenRecord => ({
  access_token: 'new',
  refresh_token: 'next',
  expires_in: 3600,
  username: 'wu',
  user_id: '1468092517364711425',
  tenant_id: '1465120394857263104',
  ...fields,
})

beforeEach(() => {
  service.removeUser()
  storage = new Storage()
  vi.stubGlobal('localStorage', storage)
  vi.useFakeTimers({ now: 1_790_000_000_000 })
  vi.spyOn(console, 'info').mockImplementation(() => undefined)
})

test('restores a saved login at the next start', () => {
  service.saveAccessToken(answer())
  // 3600 seconds after the fixed clock: 1790000000000 + 1000 * 3600 = 1790003600000.
  expect(Object.fromEntries(storage)).toMatchObject({
    CLOUD_ACCESS_TOKEN: 'new',
    CLOUD_REFRESH_TOKEN: 'next',
    CLOUD_EXPIRES_IN: '1790003600000',
  })
  expect(JSON.parse(storage.get('CLOUD_USER_ACCESS_TOKEN')!)).toMatchObject({
    loginTime: 1_790_000_000_000,
    expires_in: 1_790_003_600_000,
  })
  // Imitates a restart, which loses the memory but keeps the storage.
  globalData.access_token = null
  service.restoreAccessToken()
  expect(globalData).toMatchObject({ access_token: 'new', expires_in: 1_790_003_600_000 })
})

test('deletes the start-up log if there is no space for a renewed token', () => {
  storage.set('CLOUD__LOG_INFO_KEY', 'x'.repeat(900))
  // The log and the three short values take 920 characters. The whole token record needs about 180
  // more, so it only fits after the log is deleted.
  storage.room = 1000
  service.saveAccessToken(answer())
  expect(storage.get('CLOUD_USER_ACCESS_TOKEN')).toContain('"new"')

  // Now nothing fits, even without a log, but the running app must still get the newer token.
  storage.room = 0
  service.saveAccessToken(answer({ access_token: 'newer' }))
  expect(service.getLoginAccessToken()?.access_token).toBe('newer')
})

test('treats an unreadable stored record as missing', () => {
  for (const key of ['CLOUD_USER_KEY', 'CLOUD_USER_ACCESS_TOKEN', 'CLOUD_SETTING_KEY', 'shopId'])
    storage.set(key, '{"id":')
  expect(service.getUser()).toBeUndefined()
  expect(service.getLoginAccessToken()).toBeNull()
  expect(service.getUserSetting()).toEqual({ noticeSound: true })
  expect(currentShop()).toEqual({})
})

test('replaces the old permissions of the user with new ones', () => {
  service.saveUserPermissions(['a', 'b'])
  service.saveUserPermissions(['c'])
  expect(globalData.permissions).toEqual({ c: true })
  saveCurrentShop(null)
  expect(storage.get('shopId')).toBe('null')
  expect(currentShop()).toEqual({})
})

test('writes the start-up log only in development mode', () => {
  service.saveLogInfo('unseen')
  expect(service.getLogInfo()).toBeUndefined()
  globalData.isDev = true
  for (let line = 0; line <= 100; line++) service.saveLogInfo(String(line))
  expect(service.getLogInfo()).toHaveLength(100)
  expect(service.getLogInfo()![0]).toEqual({ log: '1' })
  globalData.isDev = false
})

test('keeps the selected language after signing out', () => {
  service.saveAccessToken(answer())
  storage.set('langKey', 'en-gb')
  service.removeUser()
  // `removeUser` doesn't delete the expiry time. The map lists its keys in the order of their
  // insertion.
  expect([...storage.keys()]).toEqual(['CLOUD_EXPIRES_IN', 'langKey'])
})

test('deletes the private data of the last user when another user signs in', () => {
  service.storeNewLogin(answer())
  storage.set('userForm', '{"realName":"许诺"}')
  storage.set('userData', '{"user_token_list":{"x-old":"1"}}')
  service.storeNewLogin(answer({ user_id: '1468092517364711426' }))
  expect(storage.has('userForm')).toBe(false)
  expect(storage.has('userData')).toBe(false)
})

test('keeps drafts for the same user after a sign-out and deletes them when another user signs in', async () => {
  const [wu, li] = ['1468092517364711425', '1468092517364711426']
  service.storeNewLogin(answer())
  storeDraft(wu, UNSENT_MESSAGES, { kept: ['在吗'] })
  // One draft more than the limit of 20, so the oldest, `start 1`, is deleted. The unsent messages
  // are older but don't count.
  for (let order = 1; order <= 21; order++) storeDraft(wu, `start ${order}`, { remark: `${order}` })
  service.removeUser()
  service.storeNewLogin(answer())
  expect(storedDraft(wu, 'start 21')).toEqual({ remark: '21' })
  expect(storedDraft(wu, 'start 1')).toEqual({})
  expect(storedDraft(wu, UNSENT_MESSAGES)).toEqual({ kept: ['在吗'] })
  expect(storedDraft(li, 'start 21')).toEqual({})
  storeDraft(wu, 'start 21')
  expect(storedDraft(wu, 'start 21')).toEqual({})
  service.storeNewLogin(answer({ user_id: li }))
  // `storeNewLogin` doesn't wait for the deletion of the drafts, so the test has to poll for it.
  await vi.waitFor(() => expect(storage.get('drafts')).not.toContain(wu))
})
