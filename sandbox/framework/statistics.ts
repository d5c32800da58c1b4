/*
 * Selects, groups and totals rows by day or month, comparing times as text, which works because
 * `timeText` writes fixed-width parts from year to second.
 */
import { timeText, roundMoney } from './values.ts'

/** First and last day or month, e.g. "2026-12-23" or "2026-12". */
export type Period = readonly [from: string, to: string]

export const today = (): string => timeText().slice(0, 10)
export const thisMonth = (): string => timeText().slice(0, 7)

/** Returns the day or month that lies `count` days or months before `time`. */
export function periodBefore(time: string, count = 1): string {
  const [year, month, day] = time.split('-').map(Number) as [number, number, number?]
  // `Date` carries parts that are too low: "2026-01" with count 1 gives month index -1, so
  // December 2025.
  const start = day ? new Date(year, month - 1, day - count) : new Date(year, month - 1 - count)
  return timeText(start).slice(0, time.length)
}

/**
 * Cutting `createTime` to the length of `to` keeps the whole last day: "2026-12-23 10:36:45"
 * becomes "2026-12-23".
 */
export const rowsInPeriod = <R extends { createTime: string }>(rows: R[], [from, to]: Period): R[] =>
  rows.filter(({ createTime }) => createTime >= from && createTime.slice(0, to.length) <= to)

export const sumAmounts = <R>(rows: R[], amountOf: (row: R) => number): number =>
  roundMoney(rows.reduce((sum, row) => sum + amountOf(row), 0))

export const percentage = (part: number, whole: number): number =>
  whole ? roundMoney((100 * part) / whole) : 0

export function groupRows<R>(rows: R[], keyOf: (row: R) => string): [key: string, rows: R[]][] {
  const keys = new Set(rows.map(keyOf))
  return [...keys].map((key) => [key, rows.filter((row) => keyOf(row) === key)])
}
