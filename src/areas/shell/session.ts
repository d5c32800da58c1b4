import { logout } from '@/api/account'
import { logout as leaveMessages } from '@/areas/messaging/api/session'
import { config } from '@/config'
import { log } from '@/platform/log'
import { restart } from '@/platform/router'
import { removeUser, saveUserInfo, saveUserPermissions } from '@/store/service'
import type { SysUser } from '@/store/service'

/** Keeps what the back end says of the user, and lets notices for him reach this phone. */
export function keepUser({ sysUser, permissions }: { sysUser: SysUser; permissions: string[] }): void {
  saveUserInfo(sysUser)
  saveUserPermissions(permissions)
  if (!config.openJG) return
  import('./push')
    .then(({ initPush }) => initPush(sysUser.id))
    .catch((error: Error) => log('push', 'not started', error.message))
}

/** Ends the login, also when the back end can't be told. */
export async function signOut(): Promise<void> {
  await logout()
    .then(leaveMessages)
    .catch(() => undefined)
  removeUser()
  restart('pages/login/login')
}
