import { editObj } from '@/areas/customers/api/staff'
import { getUser, saveUserInfo } from '@/store/service'
import type { SysUser } from '@/store/service'

/** Saves what users change about themselves, at the back end and then on this phone. */
export async function saveProfile(
  changes: Pick<Partial<SysUser>, 'avatar' | 'nickName'>,
  options?: { quiet: boolean },
): Promise<void> {
  const user = getUser()
  if (!user) return
  await editObj({ ...user, ...changes }, options)
  // The record may have been renewed meanwhile.
  saveUserInfo({ ...(getUser() ?? user), ...changes })
}
