import { renewToken } from '@/api/clients/renewal'
import { isLoginInvalid, ReplyError } from '@/api/reply'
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

/** Restores the stored login, and renews its token if that has expired. */
export async function startLogin(): Promise<'stored login restored' | 'no valid login stored'> {
  saveLogInfo('-----开始登录-----')
  const token = getLoginAccessToken()
  if (!token?.access_token) return 'no valid login stored'
  saveLogInfo('-----token登录-----')
  // Until the back end says what the user may do now, it is what he could do the last time.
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
    // Who opens the app without a connection is still signed in: the first request that gets through renews the token.
    restoreAccessToken()
  }
  return 'stored login restored'
}

/** Brings the user's record and rights up to date, while the first page is shown already. */
export async function getUserInfo(): Promise<void> {
  saveLogInfo('-----登录成功,获取用户信息-----')
  try {
    const { data, msg } = await askUserInfo()
    if (!data?.sysUser) throw new ReplyError(msg, data, 401)
    if (getUser()) storeUserAndStartPush(data)
    // The sign-in got no further than the token.
    else startSessionAndOpenWorkbench(data)
    saveLogInfo('-----获取用户信息成功-----')
  } catch (error) {
    saveLogInfo(`-----获取用户信息失败-----${(error as Error).message}`)
    if (isLoginInvalid(error) || !getUser()) return loginFail()
    // The stored record will do until the back end is there again.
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
  // Another answer may have led there before: what is being typed stays, and nothing is said over it.
  if (isRouteAmongOpenPages(loginPage)) return removeUser()
  endLogin()
  relaunch(loginPage)
}
