import { path } from '@/common/query'
import type { OwnBookableSubject } from '@/store/records'
import type { SysUser } from '@/store/service'
import { guestRequest } from './clients/guest'
import { restRequest } from './clients/rest'
import type { RestCall } from './clients/rest'
import { scriptRequest } from './clients/signed'
import type { ReplyEnvelope, ScriptReply } from './reply'

/** For whoever is bound to no consumer account. */
export const noAccountMessage = '暂无用户信息'

export const getUserInfo = (
  call: Pick<RestCall, 'header'> = {},
): Promise<ReplyEnvelope<{ sysUser: SysUser; permissions: string[] }>> =>
  restRequest({ url: '/upms/user/info', ...call })

export const logout = (): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/auth/token/logout', method: 'DELETE' })

/** By what customers book a user; nothing for whoever cannot be booked. */
export const getAppointInfoBySubjectId = (
  userId: string | undefined,
): Promise<ScriptReply<OwnBookableSubject | null>> =>
  scriptRequest('appoint.getAppointInfoBySubjectId', { subject_id: userId }, { route: '/php/router/admin' })

/** Closes the account for good. */
export const userInfoClose = (): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/auth/token/close', method: 'POST', data: null })

/** Says that the user is still there. */
export const reportHeartbeat = (userId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/userinfo/heartbeat/${userId}`, quiet: true })

/** Sends an SMS code to whoever applies without an account. */
export const sendMsg = (data: { phone: string }): Promise<ReplyEnvelope<boolean>> =>
  guestRequest({
    url: '/upms/phone/sendMsg',
    method: 'POST',
    data,
  })

/** How many accounts use this phone already. */
export const getCount = (data: { phone: string }): Promise<ReplyEnvelope<number>> =>
  guestRequest({ url: '/upms/user/count', data })
