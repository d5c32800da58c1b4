import type { OwnBookableSubject } from '@/store/records'
import { scriptRequest } from './clients/signed'
import type { ScriptReply } from './reply'

/** For whoever is bound to no consumer account. */
export const noAccountMessage = '暂无用户信息'

/** By what customers book a user; nothing for whoever cannot be booked. */
export const getAppointInfoBySubjectId = (
  userId: string | undefined,
): Promise<ScriptReply<OwnBookableSubject | null>> =>
  scriptRequest('appoint.getAppointInfoBySubjectId', { subject_id: userId }, { route: '/php/router/admin' })
