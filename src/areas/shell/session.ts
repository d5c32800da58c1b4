import { unwrap } from '@/api/reply'
import { messagingSession } from '@/areas/messaging/api/session'
import { config } from '@/config'
import { confirm, toast } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { reloadAppAt } from '@/platform/router'
import { storeDraft, UNPAID_SALES } from '@/store/drafts'
import { saveConsumerAccountId } from '@/store/records'
import { getLoginAccessToken, removeUser, saveUserInfo, saveUserPermissions } from '@/store/service'
import type { SysUser } from '@/store/service'
import { getUserInfo, logout, userInfoClose } from './api/ownAccount'
import { initPush, removePushAlias } from './push'

export interface UserWithPermissions {
  sysUser: SysUser
  permissions: string[]
}

/** Stores the signed-in user, and starts push notifications for the user on this phone. */
export function storeUserAndStartPush({ sysUser, permissions }: UserWithPermissions): void {
  saveUserInfo(sysUser)
  saveUserPermissions(permissions)
  if (!config.openJG) return
  initPush(sysUser.id).catch((error: Error) => log('push', 'not started', error.message))
}

/** Brings up to date what the phone knows of the user, and what he may do. */
export async function refreshUser(): Promise<void> {
  const data = await unwrap(getUserInfo())
  if (!data?.sysUser) return
  saveUserInfo(data.sysUser)
  saveUserPermissions(data.permissions)
  saveConsumerAccountId(data.sysUser.userId)
}

/** Ends the login, also when the back end can't be told. */
export async function signOut(): Promise<void> {
  // Before the login ends: until then nothing that the page still asks for is turned away.
  await removePushAlias()
  await logout().catch(() => undefined)
  messagingSession.logout()
  // He has read that nobody will wait for their money any more.
  storeDraft(getLoginAccessToken()?.user_id, UNPAID_SALES)
  removeUser()
  reloadAppAt('pages/login/login')
}

/** Gives up the user's account, once he has confirmed it. */
export async function closeAccount(): Promise<void> {
  if (!(await confirm('是否确定要注销账号', '注销', { title: '提示' }))) return
  await unwrap(userInfoClose(), '注销失败')
  toast('注销成功')
  await new Promise((resolve) => setTimeout(resolve, 1500))
  await signOut()
}
