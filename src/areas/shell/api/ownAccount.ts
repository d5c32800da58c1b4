import { restRequest } from '@/api/clients/rest'
import type { RestCall } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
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

export const getUserInfo = (
  call: Pick<RestCall, 'header'> = {},
): Promise<ReplyEnvelope<{ sysUser: SysUser; permissions: string[] }>> =>
  restRequest({ url: '/upms/user/info', ...call })

export const logout = (): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/auth/token/logout', method: 'DELETE' })

/** Closes the account for good. */
export const userInfoClose = (): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/auth/token/close', method: 'POST', data: null })

/** Says that the user is still there. */
export const reportHeartbeat = (userId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/userinfo/heartbeat/${userId}`, quiet: true })
