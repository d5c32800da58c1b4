import type { Row } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import type { ShiftPlan } from './plans.samples.ts'

/**
 * A time slot in which customers can book a worker, a room or a device. In night shifts, slots after midnight belong to the day
 * on which the shift began.
 */
export interface BookableSubjectSlot extends Row {
  appoint_id: string
  day: string
  time_frame: string
  from: string
  until: string
  places: number
  /** 1: open, 2: closed. */
  status: 1 | 2
}

const DAY = 24 * 60

/** Adds days to a date such as "2026-12-31". Calculates in UTC, so daylight saving time has no effect. */
export const addDays = (day: string, days: number): string =>
  new Date(Date.parse(day) + days * DAY * 60_000).toISOString().slice(0, 10)

const toMinutes = (time: string) => {
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  return 60 * hours + minutes
}

/** Formats minutes since the start of the day as a time, e.g. 1500 → "01:00" of the next day. */
const minutesToTime = (minutes: number) =>
  [Math.floor(minutes / 60) % 24, minutes % 60].map((part) => String(part).padStart(2, '0')).join(':')

const toDateTime = (day: string, minutes: number) =>
  `${addDays(day, Math.floor(minutes / DAY))} ${minutesToTime(minutes)}`

/** Returns the time slots of a shift plan on the given day, without slots that overlap with the break. */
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

export const countBookings = (
  { appointments }: Pick<Store, 'appointments'>,
  { appoint_id, from, until }: BookableSubjectSlot,
): number =>
  appointments.rows.filter(
    (one) =>
      one.appoint_id === appoint_id && one.status !== 5 && one.start_time >= from && one.start_time < until,
  ).length
