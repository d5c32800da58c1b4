import { getRealTime, pad2 } from './dates'

/** A month such as "202612". */
type YYYYMM = string

/** Returns the month of a day: "2026-12-23" → "202612". */
export const monthOfDay = (day: string): YYYYMM => day.slice(0, 7).replace('-', '')

/** Formats a month with a dash, as the REST back end expects it: "202612" → "2026-12". */
export const monthWithDash = (month: YYYYMM): string => `${month.slice(0, 4)}-${month.slice(4)}`

const firstDayOf = (month: YYYYMM, later = 0) =>
  new Date(Number(month.slice(0, 4)), Number(month.slice(4)) - 1 + later, 1)

/** Returns the previous or next month. */
export const adjacentMonth = (month: YYYYMM, step: -1 | 1): YYYYMM =>
  monthOfDay(getRealTime(firstDayOf(month, step).getTime(), false))

/** Returns the texts for the cells of a month's calendar. Weeks begin on Monday, so the cells before the first day are empty. */
export function calendarDayLabels(month: YYYYMM): string[] {
  const blanks = (firstDayOf(month).getDay() + 6) % 7
  const last = new Date(firstDayOf(month, 1).getTime() - 1).getDate()
  return [...Array<string>(blanks).fill(''), ...Array.from({ length: last }, (_, day) => pad2(day + 1))]
}

export function firstAndLastDayOf(month: YYYYMM): [first: string, last: string] {
  const start = monthWithDash(month)
  return [`${start}-01`, `${start}-${calendarDayLabels(month).at(-1)}`]
}

/** Returns the given month and the months before it, newest first. */
export function lastMonths(newest: YYYYMM, count = 12): YYYYMM[] {
  const months = [newest]
  while (months.length < count) months.push(adjacentMonth(months.at(-1)!, -1))
  return months
}
