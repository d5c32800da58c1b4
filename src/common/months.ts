import { getRealTime, pad2 } from './dates'

/** A month as in "202612". */
type YYYYMM = string

/** Days are written as in "2026-12-23". */
export const monthOfDay = (day: string): YYYYMM => day.slice(0, 7).replace('-', '')

/** The same month as the REST back end writes it: "2026-12". */
export const monthWithDash = (month: YYYYMM): string => `${month.slice(0, 4)}-${month.slice(4)}`

const firstDayOf = (month: YYYYMM, later = 0) =>
  new Date(Number(month.slice(0, 4)), Number(month.slice(4)) - 1 + later, 1)

/** The month before, or after, another one. */
export const adjacentMonth = (month: YYYYMM, step: -1 | 1): YYYYMM =>
  monthOfDay(getRealTime(firstDayOf(month, step).getTime(), false))

/** The days of a month by their labels. Weeks begin on Monday: what stands before the first day is empty. */
export function calendarDayLabels(month: YYYYMM): string[] {
  const blanks = (firstDayOf(month).getDay() + 6) % 7
  const last = new Date(firstDayOf(month, 1).getTime() - 1).getDate()
  return [...Array<string>(blanks).fill(''), ...Array.from({ length: last }, (_, day) => pad2(day + 1))]
}

/** A month's first day and its last. */
export function firstAndLastDayOf(month: YYYYMM): [first: string, last: string] {
  const start = monthWithDash(month)
  return [`${start}-01`, `${start}-${calendarDayLabels(month).at(-1)}`]
}

/** A month and those before it, newest first. */
export function lastMonths(newest: YYYYMM, count = 12): YYYYMM[] {
  const months = [newest]
  while (months.length < count) months.push(adjacentMonth(months.at(-1)!, -1))
  return months
}
