// The platform's times are those of China, wherever it runs: `Date` reads and writes them so from here on.
process.env.TZ = 'Asia/Shanghai'

const DAY = 24 * 60 * 60 * 1000

const pad2 = (part: number) => (part < 10 ? `0${part}` : part)

/** As in "2026-12-22 10:36:45". */
export function timeText(time: Date | number = Date.now()): string {
  const date = new Date(time)
  const day = `${date.getFullYear()}-${pad2(date.getMonth() + 1)}-${pad2(date.getDate())}`
  return `${day} ${pad2(date.getHours())}:${pad2(date.getMinutes())}:${pad2(date.getSeconds())}`
}

/**
 * A time within a day's business hours, `partOfBusinessHours` of the way through them.
 * Today's times lie between midnight and now, so that today always has figures and never a future.
 */
export function timeDaysAgo(daysBack: number, partOfBusinessHours: number): string {
  const midnight = new Date().setHours(0, 0, 0, 0)
  if (daysBack <= 0) return timeText(midnight + partOfBusinessHours * (Date.now() - midnight))
  return timeText(midnight - daysBack * DAY + (8 + 13 * partOfBusinessHours) * (DAY / 24))
}

/** The ids of a kind of sample records: 19 digits, for deliveries 18, the same at every start. */
export function sampleIdGenerator(kind: string, length: 18 | 19 = 19): () => string {
  const head = [...kind].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_000, 0)
  let count = 0
  return () => `1${String(head).padStart(6, '0')}${String(++count).padStart(length - 7, '0')}`
}

let last = 0n

/** 19 digits, rising with time. */
export function newId(): string {
  const now = BigInt(Date.now() - Date.UTC(2010, 10, 4)) << 22n
  last = now > last ? now : last + 1n
  return String(last)
}

/** Walks round a list, so that any number picks an entry. */
export const pickCyclic = <T>(list: readonly T[], index: number): T => list[index % list.length] as T

/** Looks random, but is the same at every start: a whole number below `range`. */
export const pseudoRandom = (index: number, range: number): number => ((index + 1) * 7919) % range

/** Amounts in yuan, without the dust of binary fractions. */
export const roundMoney = (amount: number): number => Math.round(amount * 100) / 100

export const samplePicturePath = (name: string): string => `/sandbox/pictures/${name}.svg`
