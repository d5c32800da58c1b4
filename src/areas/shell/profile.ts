import { ReplyError, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { isDeepEqual } from '@/common/json'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { getUser, saveUserInfo } from '@/store/service'
import type { SysUser } from '@/store/service'
import { editObj, getUserInfo } from './api/ownAccount'

/**
 * Saves what users change about themselves, at the back end and then on this phone. It stores the whole record, which is read
 * anew: the one that the phone has may hold a role that was taken from them.
 */
export async function saveProfile(
  changes: Pick<Partial<SysUser>, 'avatar' | 'nickName'>,
  { hidesFailure = false } = {},
): Promise<void> {
  const known = getUser()
  if (!known || isDeepEqual({ ...known, ...changes }, known)) return
  const read = () => unwrap(getUserInfo())
  const now = (await (hidesFailure ? runWithoutErrorMessages(read) : loadBeforeAction(read)))?.sysUser
  if (!now) throw new ReplyError('')
  const user = { ...now, ...changes }
  await editObj(user, { hidesFailure })
  saveUserInfo(user)
}
