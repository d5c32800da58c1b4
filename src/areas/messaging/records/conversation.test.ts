/*
 * Compares shortTime with expected texts for moments on the same day, the day before and a year
 * earlier.
 */
import { expect, test } from 'vitest'
import { shortTime } from './conversation'

const now = new Date(2026, 2, 7, 9, 30).getTime()

test.each([
  ['09:05', new Date(2026, 2, 7, 9, 5)],
  ['00:00', new Date(2026, 2, 7)],
  ['03-06', new Date(2026, 2, 6, 23, 59)],
  ['2025-03-07', new Date(2025, 2, 7, 9, 5)],
])('%s', (text, moment) => expect(shortTime(moment.getTime() / 1000, now)).toBe(text))
