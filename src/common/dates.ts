/** Pads a number to two digits: "09". */
export const pad2 = (number: number): string => String(number).padStart(2, '0')

/** Formats a timestamp in local time: "2026-12-23 09:05:00". */
export function getRealTime(time: number, inSeconds = true, withSlashes = false): string {
  const moment = new Date(inSeconds ? time * 1000 : time)
  const day = [moment.getFullYear(), pad2(moment.getMonth() + 1), pad2(moment.getDate())]
  const clock = [moment.getHours(), moment.getMinutes(), moment.getSeconds()].map(pad2)
  return `${day.join(withSlashes ? '/' : '-')} ${clock.join(':')}`
}

/** Converts a local time such as "2026-12-23 09:05:00" to epoch milliseconds. */
export const timestampOf = (text: string): number => Date.parse(text.replace(' ', 'T'))

/** Returns the start of a day such as "2026-12-23". */
export const parseDay = (day: string): Date => new Date(timestampOf(`${day} 00:00:00`))

/** Returns the day of a time: "2026-12-23 09:05:00" → "2026-12-23". */
export const dayOfTime = (time: string | null | undefined): string => time?.split(' ')[0] ?? ''

/** Removes the seconds from a time: "2026-12-23 09:05:00" → "2026-12-23 09:05". */
export const withoutSeconds = (time: string | null | undefined): string =>
  time?.replace(/(\d:\d\d):\d\d$/, '$1') ?? ''

/** Formats a time without year and seconds: "12-23 09:05". The result contains special characters that prevent a line break. */
export const shortTimeText = (time: string | null | undefined): string =>
  withoutSeconds(time).slice(5).replace('-', '-\u2060').replace(' ', '\u00a0')

export const backDate = (epochSeconds: number): string => getRealTime(epochSeconds).slice(0, 10)

/** Today's date, e.g. "2026-12-23". */
export const today = (): string => getRealTime(Date.now(), false).slice(0, 10)

/** Whether a time span such as 18:00 to 02:00 ends on the next day. */
export const isOverMidnight = (start: string, end: string): boolean =>
  Boolean(start && end) && end.padStart(5, '0') <= start.padStart(5, '0')
