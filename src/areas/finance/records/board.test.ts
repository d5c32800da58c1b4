import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daysAgo, toBoardPeriod } from './board'

beforeEach(() => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers()
})
afterEach(() => {
  vi.unstubAllEnvs()
  vi.useRealTimers()
})

// Before 8:00 in China, the date in UTC is still the previous day. These tests check that the date in China is used.
test.each([
  ['2026-03-01T00:30', 1, '2026-02-28'],
  ['2026-03-01T00:30', 0, '2026-03-01'],
  ['2026-12-24T07:59', 7, '2026-12-17'],
  ['2027-01-05T23:59', 30, '2026-12-06'],
])('calculates at %s that %i days ago was %s', (now, count, day) => {
  vi.setSystemTime(new Date(now))
  expect(daysAgo(count)).toBe(day)
})

test.each([
  ['2026-03-01T00:30', 'day', { statDay: '2026-02-28' }],
  ['2026-01-20T12:00', 'month', { statMonth: '2025-12' }],
  ['2026-03-31T12:00', 'month', { statMonth: '2026-03' }],
  ['2026-03-02T07:00', 'month', { statMonth: '2026-01' }],
  ['2026-03-02T07:00', ['2026-01-05', '2026-01-06'], { beginDay: '2026-01-05', endDay: '2026-01-06' }],
] as const)('at %s, the report for %j requests the period %j', (now, period, asked) => {
  vi.setSystemTime(new Date(now))
  expect(toBoardPeriod(period)).toEqual(asked)
})
