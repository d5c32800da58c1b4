import { getRealTime } from '@/common/dates'

/** The platform writes its times as clocks in China show them: minutes ahead of UTC. */
const CHINA_UTC_OFFSET = 8 * 60

/** An answer tells a time that has passed on its way. Phones that are no further off are taken at their word. */
const MARGIN = 30_000

/** Clocks of two places differ by multiples of it. */
const TIME_ZONE_STEP = 30 * 60_000

/** How far the phone's clock is behind that of the back ends, once an answer has told. */
let clockOffset: number | undefined

/** What is still missing where a platform's texts have shown another time than expected. */
let timeZoneOffset = 0

/** Takes note of the time that an answer bears. One that was kept on its way bears that of long ago. */
export function syncClock(responseHeaders: Headers): void {
  const difference = Date.parse(responseHeaders.get('date') ?? '') - Date.now()
  if (responseHeaders.has('age') || Number.isNaN(difference)) return
  const found = Math.abs(difference) > MARGIN ? difference : 0
  // What somebody has reckoned without it makes up for the phone's error, too.
  if (clockOffset === undefined && timeZoneOffset)
    timeZoneOffset = TIME_ZONE_STEP * Math.round((timeZoneOffset - found) / TIME_ZONE_STEP)
  clockOffset = found
}

/**
 * Now, for comparison with the times that back ends write: whichever time the phone shows, by mistake or abroad, it is read
 * like `timestampOf` reads their texts.
 */
export const serverNow = (): number =>
  Date.now() +
  (clockOffset ?? 0) +
  timeZoneOffset +
  (CHINA_UTC_OFFSET + new Date().getTimezoneOffset()) * 60_000

/** Today's date there, as in "2026-12-23". */
export const serverToday = (): string => getRealTime(serverNow(), false).slice(0, 10)

/**
 * For whoever can reckon what such a text would say now. Where answers have told the time, he only knows better from which place
 * the texts are: what he reckons with may have begun earlier than he thinks, or ends before its time.
 */
export function correctServerNow(serverTime: number): void {
  const difference = serverTime - serverNow()
  const places = TIME_ZONE_STEP * Math.round(difference / TIME_ZONE_STEP)
  if (clockOffset === undefined) timeZoneOffset += difference
  else if (Math.abs(difference - places) < 2 * MARGIN) timeZoneOffset += places
}
