import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { appointMethodNames } from './methods'

const route = '/php/router/admin'

/** The worker, room or device whose time slots are loaded. */
interface SlotOwner {
  staff_id?: string
  appoint_id: string
}

/** A time slot in which customers can book a worker, a room or a device. */
export interface BookableSlot {
  id: string
  /** Start and end, e.g. "09:00-10:00". */
  time_frame: string
  appoint_num?: Code
  already_appoint_num?: Code
  /** 1: open, 2: closed. */
  status: Code
}

/** Day with bookable time slots, e.g. "2026-12-31". */
type DayWithSlots = string

export const getAppointPlanTimeList = ({
  staff_id,
  appoint_id,
}: SlotOwner): Promise<ScriptReply<{ appoint_time?: DayWithSlots[] | null } | null>> =>
  scriptRequest('appoint.getAppointPlanTimeList', { staff_id, appoint_id }, { route })

export const getAppointPlanTime = (
  { staff_id, appoint_id }: SlotOwner,
  day: string,
): Promise<ScriptReply<{ appoint_time?: { time_list?: BookableSlot[] | null }[] | null } | null>> =>
  scriptRequest(
    appointMethodNames.phpAppointPlanTime,
    { staff_id, appoint_id, limit_date_time: day },
    { route },
  )

type OpenForBooking = 1
type Closed = 2

export const updateSchedulingStatus = (slotId: string, status: OpenForBooking | Closed) =>
  scriptRequest(
    'appoint.updateSchedulingStatus',
    { scheduling_id: slotId, status },
    { httpMethod: 'POST', route },
  )
