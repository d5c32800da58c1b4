/** A day of somebody's schedule, as the back end words it. */
export interface ScheduledDay {
  /** As in "2026-12-31". */
  date: string
  week_name?: string
  time_frame_name?: string | null
}

export interface ScheduledPerson {
  appoint_id: string
  staff_id: string
  name?: string | null
  avatar?: string
  appoint_user_phone?: string | null
  time_list?: ScheduledDay[] | null
}

/** What was chosen for a day; without an id it is a day off. */
export interface DayChoice {
  date: string
  plan: { id?: string; name: string }
}

/** What is sent of the choices, in their order: of several for a day the last one counts. */
export const batchOf = ({ appoint_id, staff_id, name }: ScheduledPerson, choices: readonly DayChoice[]) =>
  choices.map(({ date, plan }) => ({
    date_time: [date],
    ...(plan.id && { plan_id: plan.id }),
    user_list: [{ appoint_id, user_id: staff_id, user_name: name }],
  }))

export type Batch = ReturnType<typeof batchOf>
