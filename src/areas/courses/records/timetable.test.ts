import { expect, test } from 'vitest'
import { momentOf } from '@/common/dates'
import { lessonTime, signInBarrier, timetableMarks } from './timetable'

const early = '您可提前30分钟做打卡准备，当前未到规定时间'
const late = '当前已过规定时间，无法进入打卡'

test.each([
  ['2026-12-23 18:30:00', '2026-12-22 18:30:00', early],
  ['2026-12-23 18:30:00', '2026-12-23 17:59:59', early],
  ['2026-12-23 18:30:00', '2026-12-23 18:00:00', ''],
  ['2026-12-23 18:30:00', '2026-12-23 23:59:59', ''],
  ['2026-12-23 18:30:00', '2026-12-24 00:00:00', late],
  // Over midnight and the year's end.
  ['2027-01-01 00:10:00', '2026-12-31 23:39:00', early],
  ['2027-01-01 00:10:00', '2026-12-31 23:40:00', ''],
  ['2026-12-31 23:50:00', '2027-01-01 00:05:00', late],
])('for a lesson at %s a teacher who comes at %s hears "%s"', (start, now, barrier) => {
  expect(signInBarrier(start, momentOf(now))).toBe(barrier)
})

test.each([
  ['2026-12-23 10:30:00', '2026-12-23 09:00 - 10:30'],
  ['2026-12-24 00:30:00', '2026-12-23 09:00 - 2026-12-24 00:30'],
])('a lesson that ends at %s reads %s', (end_time, text) => {
  expect(lessonTime({ start_time: '2026-12-23 09:00:00', end_time })).toBe(text)
})

test('days with lessons are marked by how those went', () => {
  const codes = [0, '1', 1, 2, '4', null]
  const days = codes.map((signStatus, at) => ({ date: `2026-12-0${at + 1}`, signStatus, is_course: 1 }))
  const free = { date: '2026-12-09', signStatus: 0, is_course: 0 }
  expect(Object.values(timetableMarks([...days, free]))).toEqual([
    'wait',
    'complete',
    'complete',
    'late',
    'late',
    'late',
  ])
})
