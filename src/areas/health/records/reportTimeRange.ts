import { getRealTime, timestampOf } from '@/common/dates'

/** The span in which what belongs to a day is reported. */
export function toReportTimeRange(day: string) {
  const start = `${day} 00:00:00`
  const next = new Date(timestampOf(start))
  next.setDate(next.getDate() + 1)
  return { reportTimeStart: start, reportTimeEnd: getRealTime(next.getTime(), false) }
}
