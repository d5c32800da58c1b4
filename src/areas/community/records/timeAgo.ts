import { timestampOf } from '@/common/dates'
import { serverNow } from '@/platform/serverTime'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR
const YEAR = 365 * DAY

/** Returns how long ago a time was, e.g. "2026-03-05 09:29:00" → "3分钟前" (3 minutes ago). */
export function timeAgo(time: string | null | undefined, now = serverNow()): string {
  if (!time) return ''
  const past = now - timestampOf(time)
  if (Number.isNaN(past)) return time
  if (past > YEAR) return `${Math.floor(past / YEAR)}年前`
  if (past > DAY) return time.slice(5, 10)
  if (past > HOUR) return `${Math.floor(past / HOUR)}小时前`
  const minutes = Math.floor(past / MINUTE)
  // If the phone's clock is slow, a new post seems to be from the future. The text is then "刚刚" (just now).
  return minutes > 0 ? `${minutes}分钟前` : '刚刚'
}
