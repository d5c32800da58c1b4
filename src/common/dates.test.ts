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

test('texts and numbers of local time', () => {
  expect(getRealTime(1_700_000_000)).toBe('2023-11-15 06:13:20')
  expect(getRealTime(0, true, true)).toBe('1970/01/01 08:00:00')
  expect(getRealTime(Date.now(), false)).toBe('2027-03-05 09:07:02')
  expect([backDate(0), today()]).toEqual(['1970-01-01', '2027-03-05'])
})

test('the day of a stored time, which can be missing', () => {
  expect(['2027-03-05 09:07:02', '2027-3-5 9:7:2', null, undefined].map(dayOfTime)).toEqual([
    '2027-03-05',
    '2027-3-5',
    '',
    '',
  ])
})

test('what people arrange has no seconds', () => {
  expect(['2027-03-05 09:07:00', '2027-3-5 9:07', '2027-03-05', null].map(withoutSeconds)).toEqual([
    '2027-03-05 09:07',
    '2027-3-5 9:07',
    '2027-03-05',
    '',
  ])
})
