// All times of the platform are in China's time zone, so the local back end must use it on every computer.
process.env.TZ = 'Asia/Shanghai'

const DAY = 24 * 60 * 60 * 1000

const pad2 = (part: number) => (part < 10 ? `0${part}` : part)

/** Formats a time as "2026-12-22 10:36:45". */
export function timeText(time: Date | number = Date.now()): string {
  const date = new Date(time)
  const day = `${date.getFullYear()}-${pad2(date.getMonth() + 1)}-${pad2(date.getDate())}`
  return `${day} ${pad2(date.getHours())}:${pad2(date.getMinutes())}:${pad2(date.getSeconds())}`
}

/**
 * Returns a time on a past day. `partOfBusinessHours` 0 is the opening time, 1 the closing time. For today, returns a time
 * between midnight and now, so that no sample record lies in the future.
 */
export function timeDaysAgo(daysBack: number, partOfBusinessHours: number): string {
  const midnight = new Date().setHours(0, 0, 0, 0)
  if (daysBack <= 0) return timeText(midnight + partOfBusinessHours * (Date.now() - midnight))
  return timeText(midnight - daysBack * DAY + (8 + 13 * partOfBusinessHours) * (DAY / 24))
}

/**
 * Returns a function that creates ids for sample records. The ids are the same at every start. They have 19 digits, or 18 for
 * deliveries.
 */
export function sampleIdGenerator(kind: string, length: 18 | 19 = 19): () => string {
  const head = [...kind].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_000, 0)
  let count = 0
  return () => `1${String(head).padStart(6, '0')}${String(++count).padStart(length - 7, '0')}`
}

let last = 0n

/** Returns a new id of 19 digits. Later ids are higher. */
export function newId(): string {
  const now = BigInt(Date.now() - Date.UTC(2010, 10, 4)) << 22n
  last = now > last ? now : last + 1n
  return String(last)
}

/** Returns the list's entry at an index. If the index is too high, counting continues at the first entry. */
export const pickCyclic = <T>(list: readonly T[], index: number): T => list[index % list.length] as T

/** Returns a number below `range` that looks random but is the same at every start. */
export const pseudoRandom = (index: number, range: number): number => ((index + 1) * 7919) % range

/** Rounds an amount to cents, as sums of decimal fractions are not exact. */
export const roundMoney = (amount: number): number => Math.round(amount * 100) / 100

export const samplePicturePath = (name: string): string => `/sandbox/pictures/${name}.svg`
