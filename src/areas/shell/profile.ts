import { ReplyError, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { isDeepEqual } from '@/common/json'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { getUser, saveUserInfo } from '@/store/service'
import type { SysUser } from '@/store/service'
import { editObj, getUserInfo } from './api/ownAccount'

/**
 * Saves changes to the user's profile at the back end and on the phone. The request contains the whole record, so the current
 * record is loaded first. The copy on the phone could contain an outdated role.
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
