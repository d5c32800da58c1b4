import type { Row } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import type { ShiftPlan } from './plans.samples.ts'

/** A time at which customers can come to a subject. One over midnight belongs to the day on which the work began. */
export interface BookableSubjectSlot extends Row {
  appoint_id: string
  day: string
  time_frame: string
  from: string
  until: string
  places: number
  /** 1 open, 2 closed. */
  status: 1 | 2
}

const DAY = 24 * 60

/** Days as in "2026-12-31", by the calendar alone: no clock is set forward or back in it. */
export const addDays = (day: string, days: number): string =>
  new Date(Date.parse(day) + days * DAY * 60_000).toISOString().slice(0, 10)

const toMinutes = (time: string) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  return 60 * hours + minutes
}

/** Minutes since the day began; those after midnight go on counting. */
const minutesToTime = (minutes: number) =>
  [Math.floor(minutes / 60) % 24, minutes % 60].map((part) => String(part).padStart(2, '0')).join(':')

const toDateTime = (day: string, minutes: number) =>
  `${addDays(day, Math.floor(minutes / DAY))} ${minutesToTime(minutes)}`

/** The times that a plan makes on a day, without those that reach into its break. */
export function slotsOfPlan(plan: Omit<ShiftPlan, 'id' | 'name' | 'shop_id' | 'status'>, day: string) {
  const { start_time, end_time, time_interval, rest_start_time, rest_end_time } = plan
  const start = toMinutes(start_time)
  const minutesAfter = (time: string, earlier: number) => {
    const minutes = toMinutes(time)
    return minutes <= earlier ? minutes + DAY : minutes
  }
  const end = minutesAfter(end_time, start)
  const rest = rest_start_time ? minutesAfter(rest_start_time, start - 1) : end
  const restEnd = rest_end_time ? minutesAfter(rest_end_time, rest) : end

  const count = Math.floor((end - start) / time_interval)
  return Array.from({ length: count }, (_, at) => start + at * time_interval)
    .filter((from) => from + time_interval <= rest || from >= restEnd)
    .map((from) => ({
      time_frame: `${minutesToTime(from)}-${minutesToTime(from + time_interval)}`,
      from: toDateTime(day, from),
      until: toDateTime(day, from + time_interval),
    }))
}

/** How many customers come then. */
export const countBookings = (
  { appointments }: Pick<Store, 'appointments'>,
  { appoint_id, from, until }: BookableSubjectSlot,
): number =>
  appointments.rows.filter(
    (one) =>
      one.appoint_id === appoint_id && one.status !== 5 && one.start_time >= from && one.start_time < until,
  ).length
