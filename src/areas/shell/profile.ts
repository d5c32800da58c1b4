import { editObj } from '@/areas/customers/api/staff'
import { isSame } from '@/common/json'
import { getUser, saveUserInfo } from '@/store/service'
import type { SysUser } from '@/store/service'

/**
 * Saves what users change about themselves, at the back end and then on this phone. Nothing else goes along: the record that
 * the phone has may hold a role that was taken from them.
 */
export async function saveProfile(
  changes: Pick<Partial<SysUser>, 'avatar' | 'nickName'>,
  options?: { quiet: boolean },
): Promise<void> {
  const user = getUser()
  if (!user || isSame({ ...user, ...changes }, user)) return
  await editObj({ id: user.id, ...changes }, options)
  // The record may have been renewed meanwhile.
  saveUserInfo({ ...(getUser() ?? user), ...changes })
}
