import { getRealTime } from '@/common/dates'

/** The platform writes its times as clocks in China show them: minutes ahead of UTC. */
const CHINA = 8 * 60

/** An answer tells a time that has passed on its way. Phones that are no further off are taken at their word. */
const MARGIN = 30_000

/** Clocks of two places differ by multiples of it. */
const ZONE = 30 * 60_000

/** How far the phone's clock is behind that of the back ends, once an answer has told. */
let behind: number | undefined

/** What is still missing where a platform's texts have shown another time than expected. */
let beyond = 0

/** Takes note of the time that an answer bears. One that was kept on its way bears that of long ago. */
export function noteDate(responseHeaders: Headers): void {
  const difference = Date.parse(responseHeaders.get('date') ?? '') - Date.now()
  if (responseHeaders.has('age') || Number.isNaN(difference)) return
  const found = Math.abs(difference) > MARGIN ? difference : 0
  // What somebody has reckoned without it makes up for the phone's error, too.
  if (behind === undefined && beyond) beyond = ZONE * Math.round((beyond - found) / ZONE)
  behind = found
}

/**
 * Now, for comparison with the times that back ends write: whichever time the phone shows, by mistake or abroad, it is read
 * like `timestampOf` reads their texts.
 */
export const platformNow = () =>
  Date.now() + (behind ?? 0) + beyond + (CHINA + new Date().getTimezoneOffset()) * 60_000

/** Today's date there, as in "2026-12-23". */
export const platformDay = () => getRealTime(platformNow(), false).slice(0, 10)

/**
 * For whoever can reckon what such a text would say now. Where answers have told the time, he only knows better from which place
 * the texts are: what he reckons with may have begun earlier than he thinks, or ends before its time.
 */
export function notePlatformNow(serverTime: number): void {
  const difference = serverTime - platformNow()
  const places = ZONE * Math.round(difference / ZONE)
  if (behind === undefined) beyond += difference
  else if (Math.abs(difference - places) < 2 * MARGIN) beyond += places
}
