import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { backDate, dayOfTime, getRealTime, withoutSeconds, today } from './dates'

beforeAll(() => {
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: new Date(2027, 2, 5, 9, 7, 2) })
})
afterAll(() => {
  vi.unstubAllEnvs()
  vi.useRealTimers()
})

test('formats timestamps in local time', () => {
  expect(getRealTime(1_700_000_000)).toBe('2023-11-15 06:13:20')
  expect(getRealTime(0, true, true)).toBe('1970/01/01 08:00:00')
  expect(getRealTime(Date.now(), false)).toBe('2027-03-05 09:07:02')
  expect([backDate(0), today()]).toEqual(['1970-01-01', '2027-03-05'])
})

test('returns the day of a time, or an empty text if the time is missing', () => {
  expect(['2027-03-05 09:07:02', '2027-3-5 9:7:2', null, undefined].map(dayOfTime)).toEqual([
    '2027-03-05',
    '2027-3-5',
    '',
    '',
  ])
})

test('removes the seconds from a time', () => {
  expect(['2027-03-05 09:07:00', '2027-3-5 9:07', '2027-03-05', null].map(withoutSeconds)).toEqual([
    '2027-03-05 09:07',
    '2027-3-5 9:07',
    '2027-03-05',
    '',
  ])
})
