import { getAppointInfoBySubjectId } from '@/api/account'
import { canChooseShop } from '@/api/chosenShop'
import { ReplyError } from '@/api/reply'
import { log } from '@/platform/log'
import { relaunch } from '@/platform/router'
import {
  ownBookableSubject,
  saveConsumerAccountId,
  saveCurrentShop,
  saveOwnBookableSubject,
  saveOwnShop,
  saveWorkerRecord,
} from '@/store/records'
import { isUserOfKind, lastUserId, storeNewLogin } from '@/store/service'
import type { TokenRecord } from '@/store/service'
import { getUserInfo } from './api/ownAccount'
import { storeUserAndStartPush } from './session'
import type { UserWithPermissions } from './session'

/** Goes on with a fresh login: learns whose it is. */
export async function signInWithToken(token: TokenRecord): Promise<void> {
  storeNewLogin(token)
  // He may no longer work in the shop that the phone still has.
  const { data, msg } = await getUserInfo({ header: { 'shop-id': undefined } })
  if (!data?.sysUser) throw new ReplyError(msg)
  startSessionAndOpenWorkbench(data)
}

/** Hands the phone over to a user who has signed in, and opens the workbench. */
export function startSessionAndOpenWorkbench(data: UserWithPermissions): void {
  const { sysUser } = data
  // Who may choose goes on in the shop that he has left; the workbench looks whether he still may work there.
  if (lastUserId() !== sysUser.id || !canChooseShop(sysUser))
    saveCurrentShop(isUserOfKind(sysUser, 'administrator') ? null : { id: sysUser.shopId })
  saveConsumerAccountId(sysUser.userId)
  // Pages take them for the user's own, and one even saves the profile from them.
  saveOwnShop(null)
  saveWorkerRecord({})
  storeUserAndStartPush(data)
  void getMainInfo(sysUser.id)
  relaunch('pages/home/index')
}

/** Keeps by what the user can be booked. Nobody goes on with the last user's. */
async function getMainInfo(userId: string): Promise<void> {
  if (ownBookableSubject().subject_id !== userId) saveOwnBookableSubject({})
  try {
    const { code, data } = await getAppointInfoBySubjectId(userId)
    if (code === 0) saveOwnBookableSubject(data?.id ? data : {})
  } catch (error) {
    log('login', 'appointment subject not loaded', (error as Error).message)
  }
}
