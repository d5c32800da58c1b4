import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import { config } from '@/config'
import type { SysUser } from '@/store/service'

/** The account that gets the earnings of a user. */
export interface EarningsAccountBinding {
  /** The phone number of the consumer account. */
  phone: string
  /** The id of the signed-in user. */
  id: string
}

/** Pays the user's earnings to a consumer account. Code 200 is a success too. */
export const bindUser = (data: EarningsAccountBinding) =>
  restRequest({ url: '/upms/shopuser/binduser', method: 'POST', data })

/** Replaces the whole record of the signed-in user; fails when the back end refuses it. */
export const editObj = (
  wholeRecordOfSignedInUser: SysUser,
  { hidesFailure = false } = {},
): Promise<unknown> =>
  unwrap(
    restRequest({
      url: config.endpoints.editUser,
      method: 'PUT',
      data: wholeRecordOfSignedInUser,
      quiet: hidesFailure,
    }),
  )
