import { getRealTime, timestampOf } from '@/common/dates'

/** Returns the start and the end of a day, for requesting the health reports of this day. */
export function toReportTimeRange(day: string) {
  const start = `${day} 00:00:00`
  const next = new Date(timestampOf(start))
  next.setDate(next.getDate() + 1)
  return { reportTimeStart: start, reportTimeEnd: getRealTime(next.getTime(), false) }
}
