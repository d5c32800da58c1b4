import { restRequest } from '@/api/clients/rest'
import type { RestCall } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'
import type { SysUser } from '@/store/service'

/** Links a user to the consumer account (the user's own account as a customer) that receives the user's earnings. */
export interface EarningsAccountBinding {
  /** Phone number of the consumer account. */
  phone: string
  /** Id of the signed-in user. */
  id: string
}

/** Links the consumer account that receives the user's earnings. */
export const bindUser = (data: EarningsAccountBinding) =>
  restRequest({ url: '/upms/shopuser/binduser', method: 'POST', data })

/** Saves the profile of the signed-in user. Throws if the back end refuses the change. */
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

/** Closes the user's account permanently. */
export const userInfoClose = (): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/auth/token/close', method: 'POST', data: null })

/** Tells the back end that the user is online. */
export const reportHeartbeat = (userId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/userinfo/heartbeat/${userId}`, quiet: true })
