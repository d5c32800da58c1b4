import type { OwnBookableSubject } from '@/store/records'
import { scriptRequest } from './clients/signed'
import type { ScriptReply } from './reply'

/** Error message if no consumer account is linked to the user. */
export const noAccountMessage = '暂无用户信息'

/** Loads the user's profile for appointments, which only exists if customers can book appointments with the user. */
export const getAppointInfoBySubjectId = (
  userId: string | undefined,
): Promise<ScriptReply<OwnBookableSubject | null>> =>
  scriptRequest('appoint.getAppointInfoBySubjectId', { subject_id: userId }, { route: '/php/router/admin' })
