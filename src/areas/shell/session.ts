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

/** Updates the stored record and permissions of the signed-in user. */
export async function refreshUser(): Promise<void> {
  const data = await unwrap(getUserInfo())
  if (!data?.sysUser) return
  saveUserInfo(data.sysUser)
  saveUserPermissions(data.permissions)
  saveConsumerAccountId(data.sysUser.userId)
}

/** Signs the user out, even if the request to the back end fails. */
export async function signOut(): Promise<void> {
  // Turning off push notices can take a while. The login ends afterwards, because the page may still send requests that need it.
  await removePushAlias()
  await logout().catch(() => undefined)
  messagingSession.logout()
  // Deletes the list of unpaid sales. The sign-out dialog has warned the user that the app stops waiting for these payments.
  storeDraft(getLoginAccessToken()?.user_id, UNPAID_SALES)
  removeUser()
  reloadAppAt('pages/login/login')
}

export async function closeAccount(): Promise<void> {
  if (!(await confirm('是否确定要注销账号', '注销', { title: '提示' }))) return
  await unwrap(userInfoClose(), '注销失败')
  toast('注销成功')
  await new Promise((resolve) => setTimeout(resolve, 1500))
  await signOut()
}
