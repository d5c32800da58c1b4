import { getRealTime } from '@/common/dates'

/** Minutes between UTC and the time in China. Back ends write their times in Chinese time. */
const CHINA_UTC_OFFSET = 8 * 60

/**
 * The phone's clock is only corrected if it is wrong by more than this number of milliseconds. Smaller differences can't be
 * measured, because responses take a moment to arrive.
 */
const MARGIN = 30_000

/** Time zones differ by multiples of this number of milliseconds. */
const TIME_ZONE_STEP = 30 * 60_000

/** Milliseconds to add to the phone's clock to get the time of the back ends. Undefined until the first response. */
let clockOffset: number | undefined

/** Difference between the time of the back ends and Chinese time, in milliseconds. Usually 0. */
let timeZoneOffset = 0

/**
 * Compares the phone's clock with the time in a response, to correct `serverNow`. Ignores cached responses, because they contain
 * an old time.
 */
export function syncClock(responseHeaders: Headers): void {
  const difference = Date.parse(responseHeaders.get('date') ?? '') - Date.now()
  if (responseHeaders.has('age') || Number.isNaN(difference)) return
  const found = Math.abs(difference) > MARGIN ? difference : 0
  // If this is the first response, `timeZoneOffset` still contains the error of the phone's clock. The error is now known, so it
  // is subtracted.
  if (clockOffset === undefined && timeZoneOffset)
    timeZoneOffset = TIME_ZONE_STEP * Math.round((timeZoneOffset - found) / TIME_ZONE_STEP)
  clockOffset = found
}

/**
 * Returns the current time of the back ends, for comparisons with the results of `timestampOf`. The time is also right if the
 * phone's clock is wrong or the phone is abroad.
 */
export const serverNow = (): number =>
  Date.now() +
  (clockOffset ?? 0) +
  timeZoneOffset +
  (CHINA_UTC_OFFSET + new Date().getTimezoneOffset()) * 60_000

/** Today's date at the back ends, e.g. "2026-12-23". */
export const serverToday = (): string => getRealTime(serverNow(), false).slice(0, 10)

/**
 * Corrects `serverNow`. `serverTime` is the back end's current time, estimated from a record, e.g. an exam. If a response has
 * already shown the exact time, only differences of whole time zones are corrected.
 */
export function correctServerNow(serverTime: number): void {
  const difference = serverTime - serverNow()
  const places = TIME_ZONE_STEP * Math.round(difference / TIME_ZONE_STEP)
  if (clockOffset === undefined) timeZoneOffset += difference
  else if (Math.abs(difference - places) < 2 * MARGIN) timeZoneOffset += places
}
