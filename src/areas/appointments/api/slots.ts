import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { appointMethodNames } from './methods'

const route = '/php/router/admin'

/** Whose slots they are. */
interface SlotOwner {
  staff_id?: string
  appoint_id: string
}

/** A time of the day at which customers can book a subject. */
export interface Slot {
  id: string
  /** As in "09:00-10:00". */
  time_frame: string
  appoint_num?: Code
  already_appoint_num?: Code
  /** 1 open, 2 closed. */
  status: Code
}

/** The days that have slots, as in "2026-12-31". */
export const getAppointPlanTimeList = ({
  staff_id,
  appoint_id,
}: SlotOwner): Promise<ScriptReply<{ appoint_time?: string[] | null } | null>> =>
  scriptRequest('appoint.getAppointPlanTimeList', { staff_id, appoint_id }, { route })

export const getAppointPlanTime = (
  { staff_id, appoint_id }: SlotOwner,
  limit_date_time: string,
): Promise<ScriptReply<{ appoint_time?: { time_list?: Slot[] | null }[] | null } | null>> =>
  scriptRequest(appointMethodNames.phpAppointPlanTime, { staff_id, appoint_id, limit_date_time }, { route })

export const updateSchedulingStatus = (scheduling_id: string, status: 1 | 2) =>
  scriptRequest('appoint.updateSchedulingStatus', { scheduling_id, status }, { httpMethod: 'POST', route })
