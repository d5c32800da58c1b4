/** One day in a worker's schedule. */
export interface ShiftDay {
  /** Date, e.g. "2026-12-31". */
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

/** The selected shift plan for each date. A plan without an id is a day off. */
export type DayChoices = ReadonlyMap<string, { id?: string; name: string }>

/** Returns the shift plan of each day as rows for `mergeLatest`. Its questions show the `name` of a row whose `value` has changed. */
export const toDayRows = (days?: readonly ShiftDay[] | null, choices?: DayChoices) =>
  (days ?? []).map(({ date, time_frame_name }) => ({
    id: date,
    name: date,
    value: choices?.get(date)?.name ?? time_frame_name,
  }))

/** Creates the payload for the selected shift plans, in the order in which the user selected them. */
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
