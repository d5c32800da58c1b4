import { getAppointInfoBySubjectId } from '@/api/account'
import { canChooseShop } from '@/api/chosenShop'
import { ReplyError } from '@/api/reply'
import { takeInterruptedPhoto } from '@/platform/interruption'
import { log } from '@/platform/log'
import { openLinkFromBeforeLogin, relaunch } from '@/platform/router'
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

/** Stores the token of a new login, loads the user and opens the workbench. */
export async function signInWithToken(token: TokenRecord): Promise<void> {
  storeNewLogin(token)
  // The request contains no shop id, because the user may no longer have access to the shop stored on the phone.
  const { data, msg } = await getUserInfo({ header: { 'shop-id': undefined } })
  if (!data?.sysUser) throw new ReplyError(msg)
  startSessionAndOpenWorkbench(data)
}

/** Stores the data of a user who has just signed in, and opens the workbench. */
export function startSessionAndOpenWorkbench(data: UserWithPermissions): void {
  const { sysUser } = data
  // Keeps the last selected shop if the same user signs in again and can choose between shops. The workbench checks later whether
  // the user still has access to this shop.
  if (lastUserId() !== sysUser.id || !canChooseShop(sysUser))
    saveCurrentShop(isUserOfKind(sysUser, 'administrator') ? null : { id: sysUser.shopId })
  saveConsumerAccountId(sysUser.userId)
  // Deletes stored records of the previous user. Other pages would treat these records as data of the new user.
  saveOwnShop(null)
  saveWorkerRecord({})
  // The new user mustn't be offered a photo of the previous one.
  takeInterruptedPhoto()
  storeUserAndStartPush(data)
  void getMainInfo(sysUser.id)
  relaunch('pages/home/index')
  openLinkFromBeforeLogin()
}

/** Loads the record that makes the signed-in user bookable for customers. A stored record of another user is deleted first. */
async function getMainInfo(userId: string): Promise<void> {
  if (ownBookableSubject().subject_id !== userId) saveOwnBookableSubject({})
  try {
    const { code, data } = await getAppointInfoBySubjectId(userId)
    if (code === 0) saveOwnBookableSubject(data?.id ? data : {})
  } catch (error) {
    log('login', 'appointment subject not loaded', (error as Error).message)
  }
}
