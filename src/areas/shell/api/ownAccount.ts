import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import { config } from '@/config'
import type { SysUser } from '@/store/service'

/** Lets the user's earnings go to the consumer account with this phone number. Code 200 is a success too. */
export const bindUser = (data: { phone: string; id: string }) =>
  restRequest({ url: '/upms/shopuser/binduser', method: 'POST', data })

/** Takes the place of the user's own record; fails when the back end refuses it. */
export const editObj = (user: SysUser, { quiet = false } = {}): Promise<unknown> =>
  unwrap(restRequest({ url: config.endpoints.editUser, method: 'PUT', data: user, quiet }))
