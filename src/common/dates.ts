/** As in "09". */
export const pad2 = (number: number): string => String(number).padStart(2, '0')

/** A moment as the phone's local time: 2026-12-23 09:05:00. */
export function getRealTime(time: number, inSeconds = true, withSlashes = false): string {
  const moment = new Date(inSeconds ? time * 1000 : time)
  const day = [moment.getFullYear(), pad2(moment.getMonth() + 1), pad2(moment.getDate())]
  const clock = [moment.getHours(), moment.getMinutes(), moment.getSeconds()].map(pad2)
  return `${day.join(withSlashes ? '/' : '-')} ${clock.join(':')}`
}

/** The moment that such a text names, in epoch milliseconds. */
export const timestampOf = (text: string): number => Date.parse(text.replace(' ', 'T'))

/** The beginning of a day, as pickers have it. */
export const parseDay = (day: string): Date => new Date(timestampOf(`${day} 00:00:00`))

/** The day of such a text; none without one. */
export const dayOfTime = (time: string | null | undefined): string => time?.split(' ')[0] ?? ''

/** Such a text without its seconds, for what people arrange. */
export const withoutSeconds = (time: string | null | undefined): string =>
  time?.replace(/(\d:\d\d):\d\d$/, '$1') ?? ''

/** The same in a sentence: its year goes without saying, and no line ends within it. As in "12-23 09:05". */
export const shortTimeText = (time: string | null | undefined): string =>
  withoutSeconds(time).slice(5).replace('-', '-\u2060').replace(' ', '\u00a0')

export const backDate = (epochSeconds: number): string => getRealTime(epochSeconds).slice(0, 10)

/** As in "2026-12-23". */
export const today = (): string => getRealTime(Date.now(), false).slice(0, 10)

/** Whether a span of two times of the day ends on the next one, as 18:00 to 02:00 does. */
export const isOverMidnight = (start: string, end: string): boolean =>
  Boolean(start && end) && end.padStart(5, '0') <= start.padStart(5, '0')
