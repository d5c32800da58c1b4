import { backDate, getRealTime } from '@/common/dates'
import { reactiveToday } from '@/platform/reactiveToday'

/** Formats epoch seconds as "10:05", "昨天 10:05", "12月3日 10:05" or "2025年12月3日 10:05". */
export function formatMessageTime(time: number, today = reactiveToday()): string {
  const clock = getRealTime(time).slice(11, 16)
  const day = backDate(time)
  if (day === today) return clock
  const yesterday = new Date(`${today}T12:00`)
  yesterday.setDate(yesterday.getDate() - 1)
  if (day === backDate(yesterday.getTime() / 1000)) return `昨天 ${clock}`
  const [year, month, date] = day.split('-').map(Number)
  const isThisYear = today.startsWith(`${year}-`)
  return `${isThisYear ? '' : `${year}年`}${month}月${date}日 ${clock}`
}

/** Seconds without a message after which the chat shows the time again. */
const PAUSE = 5 * 60

/**
 * Function that returns the time shown above a message. `time` and `previousTime` (of the previous message) are in epoch seconds.
 */
export type FormatTime = (time: number, previousTime?: number) => string

export const formatTimeAfterPause: FormatTime = (time, previousTime = 0) =>
  time - previousTime < PAUSE ? '' : formatMessageTime(time)

/**
 * Returns the time of day for a message sent today, and the date for older messages. Accepts epoch seconds or a time text from
 * the back end.
 */
export function formatTimeOrDay(sentAt: number | string): string {
  const [day = '', time = ''] = (typeof sentAt === 'number' ? getRealTime(sentAt) : sentAt).split(' ')
  return day === reactiveToday() ? time.slice(0, 5) : `${day.slice(5)} `
}
