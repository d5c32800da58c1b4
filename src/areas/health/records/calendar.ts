import { getRealTime, momentOf, two } from '@/common/dates'

/** Months are written as in "202612". */
export const monthOf = (day: string) => day.slice(0, 7).replace('-', '')

const firstOf = (month: string, later = 0) =>
  new Date(Number(month.slice(0, 4)), Number(month.slice(4)) - 1 + later, 1)

/** The month before, or after, another one. */
export const monthBeside = (month: string, step: -1 | 1) =>
  monthOf(getRealTime(firstOf(month, step).getTime(), false))

/** The days of a month by their labels. Weeks begin on Monday: what stands before the first day is empty. */
export function cellsOf(month: string): string[] {
  const blanks = (firstOf(month).getDay() + 6) % 7
  const last = new Date(firstOf(month, 1).getTime() - 1).getDate()
  return [...Array<string>(blanks).fill(''), ...Array.from({ length: last }, (_, day) => two(day + 1))]
}

/** The span in which what belongs to a day is reported. */
export function spanOf(day: string) {
  const start = `${day} 00:00:00`
  const next = new Date(momentOf(start))
  next.setDate(next.getDate() + 1)
  return { reportTimeStart: start, reportTimeEnd: getRealTime(next.getTime(), false) }
}
