import { renewToken } from '@/api/clients/renewal'
import { isLoginInvalid, ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import { reconnected } from '@/platform/network'
import { isRouteAmongOpenPages, relaunch } from '@/platform/router'
import {
  getLoginAccessToken,
  getUser,
  getUserPermissions,
  removeUser,
  restoreAccessToken,
  saveLogInfo,
  saveUserPermissions,
} from '@/store/service'
import { getUserInfo as askUserInfo } from './api/ownAccount'
import { storeUserAndStartPush } from './session'
import { startSessionAndOpenWorkbench } from './signIn'

const loginPage = 'pages/login/login'

/** Restores the stored login and renews the token if it has expired. */
export async function startLogin(): Promise<'stored login restored' | 'no valid login stored'> {
  saveLogInfo('-----开始登录-----')
  const token = getLoginAccessToken()
  if (!token?.access_token) return 'no valid login stored'
  saveLogInfo('-----token登录-----')
  // Uses the permissions of the last session until the current ones are loaded.
  const rights = getUserPermissions()
  if (rights) saveUserPermissions(rights)
  if (Date.now() < token.expires_in) {
    saveLogInfo('-----token未过期登录-----')
    restoreAccessToken()
    return 'stored login restored'
  }
  saveLogInfo('-----token已过期，刷新登录-----')
  try {
    if (!(await renewToken())) {
      endLogin()
      return 'no valid login stored'
    }
    saveLogInfo('-----token过期已刷新成功-----')
  } catch {
    // Without a connection, the user stays signed in with the expired token. The first successful request renews the token.
    restoreAccessToken()
  }
  return 'stored login restored'
}

/** Loads the user's record and permissions while the first page is already visible. */
export async function getUserInfo(): Promise<void> {
  saveLogInfo('-----登录成功,获取用户信息-----')
  try {
    const { data, msg } = await runWithoutErrorMessages(askUserInfo)
    if (!data?.sysUser) throw new ReplyError(msg, data, 401)
    if (getUser()) storeUserAndStartPush(data)
    // If no user is stored, the last sign-in was interrupted after receiving the token, so the sign-in is completed now.
    else startSessionAndOpenWorkbench(data)
    saveLogInfo('-----获取用户信息成功-----')
  } catch (error) {
    saveLogInfo(`-----获取用户信息失败-----${(error as Error).message}`)
    if (isLoginInvalid(error) || !getUser()) return loginFail()
    // Loads the user's record again when the connection is back. Until then, the record stored on the phone is used.
    const off = reconnected.on(() => {
      off()
      void getUserInfo()
    })
  }
}

function endLogin(): void {
  removeUser()
  toast(t('login.loginLose'), { place: 'bottom' })
}

function loginFail(): void {
  // If the login page is already open, it stays open without a message, so that entered text isn't lost.
  if (isRouteAmongOpenPages(loginPage)) return removeUser()
  endLogin()
  relaunch(loginPage)
}
