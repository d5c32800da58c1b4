import { request } from '@/api/layers'
import { Refused } from '@/api/reply'
import type { SysUser } from '@/store/service'

/** Lets the user's earnings go to the consumer account with this phone number. Code 200 is a success too. */
export const bindUser = (data: { phone: string; id: string }) =>
  request({ url: '/upms/shopuser/binduser', method: 'POST', data })

/** Saves the user's own record; fails when the back end refuses it. */
export async function editObj(user: SysUser, { quiet = false } = {}): Promise<void> {
  const { code, msg } = await request({ url: '/upms/user/edit', method: 'PUT', data: user, quiet })
  if (code !== 0) throw new Refused(msg)
}
