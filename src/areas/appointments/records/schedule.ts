/** A day of somebody's schedule, as the back end words it. */
export interface ShiftDay {
  /** As in "2026-12-31". */
  date: string
  week_name?: string
  time_frame_name?: string | null
}

export interface StaffShiftSchedule {
  appoint_id: string
  staff_id: string
  name?: string | null
  avatar?: string
  appoint_user_phone?: string | null
  time_list?: ShiftDay[] | null
}

/** What was chosen for each day; a plan without an id is a day off. */
export type DayChoices = ReadonlyMap<string, { id?: string; name: string }>

/** What is sent of the choices, in their order. */
export const toShiftSchedulePayload = (
  { appoint_id, staff_id, name }: StaffShiftSchedule,
  choices: DayChoices,
) =>
  [...choices].map(([date, plan]) => ({
    date_time: [date],
    ...(plan.id && { plan_id: plan.id }),
    user_list: [{ appoint_id, user_id: staff_id, user_name: name }],
  }))

export type ShiftSchedulePayload = ReturnType<typeof toShiftSchedulePayload>
