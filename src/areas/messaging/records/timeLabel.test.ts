/*
 * Checks the label under a faked clock, because it depends on the current day as well as on the
 * message's time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { timeLabel } from './timeLabel'

afterEach(() => void vi.useRealTimers())

// The second row is under 15 hours old but from the previous day. The third has today's month and
// day in another year.
test.each([
  ['2026-03-07T09:05:30', '2026-03-07T23:59:00', '09:05'],
  ['2026-03-07T09:05:30', '2026-03-08T00:01:00', '03-07 '],
  ['2025-03-07T09:05:30', '2026-03-07T10:00:00', '03-07 '],
])('sent at %s and read at %s it reads %s', (sent, now, label) => {
  vi.useFakeTimers({ now: new Date(now) })
  expect(timeLabel(Date.parse(sent) / 1000)).toBe(label)
})
