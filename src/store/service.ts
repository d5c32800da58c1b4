import { is } from '@/common/codes'
import { saveForNewTabs } from '@/platform/browserTab'
import { log } from '@/platform/log'
import { storedRecord, storedText, clearStored, storeValue } from '@/platform/storage'
import { clearDraftsOfOtherUsers } from './drafts'
import { globalData } from './globalData'
import { clearPrivateRecords } from './records'

/** Response of the login endpoints. */
export interface TokenRecord {
  access_token: string
  refresh_token: string
  /** In the response: seconds until expiry. In storage: time of expiry in epoch milliseconds. */
  expires_in: number
  /** Time when the token was saved, in epoch milliseconds. */
  loginTime?: number
  username: string
  user_id: string
  tenant_id: string
  id?: string
  type?: string
  [field: string]: unknown
}

const userKinds = {
  administrator: '1',
  shopkeeper: '2',
  clerk: '3',
  agent: '4',
  driver: '5',
  storekeeper: '6',
  teacher: '7',
  lecturer: '8',
  worker: '9',
} as const

export type UserKind = (typeof userKinds)[keyof typeof userKinds]

/** Whether the user has one of the given roles, e.g. isUserOfKind(user, 'shopkeeper', 'clerk'). */
export const isUserOfKind = (
  user: Pick<SysUser, 'type'> | undefined,
  ...kinds: (keyof typeof userKinds)[]
): boolean => is(user?.type, ...kinds.map((kind) => userKinds[kind]))

export interface SysUser {
  id: string
  /** Id of the consumer account that is linked to this user. */
  userId?: string
  username: string
  nickName?: string
  avatar?: string
  phone?: string
  email?: string
  type: UserKind
  tenantId: string
  shopId?: string
  thirdSession?: string
  user_token_list?: unknown
  [field: string]: unknown
}

export interface UserSetting {
  noticeSound: boolean
}

export interface LogEntry {
  log: string
}

const LOG_LINES = 100

let loginCount = 0

/** Number of the current login. Changes with each sign-in and sign-out, but not when the token is renewed. */
export const currentLoginNumber = (): number => loginCount

/** Stores a new login and deletes the private data of the previous user. */
export function storeNewLogin(token: TokenRecord): void {
  loginCount++
  saveForNewTabs()
  // The previous user is removed first, because the next request would send the id of his tenant.
  removeUserInfo()
  clearPrivateRecords()
  void clearDraftsOfOtherUsers(token.user_id)
  saveAccessToken(token)
}

/**
 * Saves a new token. If the storage is full, the start-up log is deleted to make space, because a lost token would end the login
 * at the next start.
 */
export function saveAccessToken(token: TokenRecord): void {
  token.loginTime = Date.now()
  token.expires_in = token.loginTime + 1000 * Number(token.expires_in)
  const save = () =>
    [
      storeValue('CLOUD_ACCESS_TOKEN', token.access_token),
      storeValue('CLOUD_REFRESH_TOKEN', token.refresh_token),
      storeValue('CLOUD_EXPIRES_IN', token.expires_in),
      storeValue('CLOUD_USER_ACCESS_TOKEN', token),
    ].every(Boolean)
  if (!save()) {
    removeLogInfo()
    save()
  }
  applyToken(token)
}

function applyToken({ access_token, username, user_id, tenant_id, expires_in }: TokenRecord): void {
  Object.assign(globalData, { access_token, username, user_id, tenant_id, expires_in })
}

/** Restores the saved token when the app starts. An expired token is renewed by the first request. */
export function restoreAccessToken(): void {
  const token = getLoginAccessToken()
  if (token?.access_token) applyToken(token)
}

export const getLoginAccessToken = (): TokenRecord | null =>
  storedRecord<TokenRecord>('CLOUD_USER_ACCESS_TOKEN') ?? null

export const getRefreshToken = (): string | undefined => storedText('CLOUD_REFRESH_TOKEN')

export const removeRefreshToken = () => clearStored('CLOUD_REFRESH_TOKEN')

export const saveUserInfo = (user: SysUser): void => void storeValue('CLOUD_USER_KEY', user)

function removeUserInfo(): void {
  const user = getUser()
  if (user) storeValue('lastUser', user.id)
  clearStored('CLOUD_USER_KEY')
}

/** Id of the last user on this phone. If another user signs in, the stored shop isn't used any more. */
export const lastUserId = (): string | undefined => storedText('lastUser')

export const getUser = (): SysUser | undefined => storedRecord<SysUser>('CLOUD_USER_KEY')

/** Replaces the user's permissions. The back end can send null if there are none. */
export function saveUserPermissions(given?: string[] | null): void {
  const permissions = given ?? []
  globalData.permissions = Object.fromEntries(permissions.map((permission) => [permission, true]))
  storeValue('CLOUD_PERMISSIONS_KEY', permissions)
}

export const getUserPermissions = (): string[] | null =>
  storedRecord<string[]>('CLOUD_PERMISSIONS_KEY') ?? null

/** Saves the user's settings. Returns false if saving fails. */
export const saveUserSetting = (setting: UserSetting): boolean => storeValue('CLOUD_SETTING_KEY', setting)

export const getUserSetting = (): UserSetting =>
  storedRecord<UserSetting>('CLOUD_SETTING_KEY') ?? { noticeSound: true }

/** Appends a line to the start-up log. Does nothing unless `isDev` is true. */
export function saveLogInfo(line: string): void {
  if (!globalData.isDev) return
  log('start', line)
  storeValue('CLOUD__LOG_INFO_KEY', [...(getLogInfo() ?? []), { log: line }].slice(-LOG_LINES))
}

export const getLogInfo = (): LogEntry[] | undefined =>
  globalData.isDev ? (storedRecord<LogEntry[]>('CLOUD__LOG_INFO_KEY') ?? []) : undefined

const removeLogInfo = () => clearStored('CLOUD__LOG_INFO_KEY')

/**
 * Deletes the stored login. Open the login page afterwards, because open pages could still send requests with the token in
 * memory.
 */
export function removeUser(): void {
  loginCount++
  clearPrivateRecords()
  removeUserInfo()
  for (const key of [
    'CLOUD_ACCESS_TOKEN',
    'CLOUD_LOGIN_INFO',
    'CLOUD_REFRESH_TOKEN',
    'CLOUD_SETTING_KEY',
    'CLOUD_USER_ACCESS_TOKEN',
    'CLOUD_PERMISSIONS_KEY',
    'CLOUD__LOG_INFO_KEY',
    'has_read_privacy',
  ])
    clearStored(key)
}
