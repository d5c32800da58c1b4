/*
 * Checks the calendar marks and the time text of a student's lessons, with a fixed current day
 * wherever the result depends on it.
 */
import { expect, test } from 'vitest'
import { studentLessonTimeText, studentLessonStatesByDate } from './studentLessons'

test.each([
  ['before today', 1, '2026-12-22', 'complete'],
  ['before today', '3', '2026-12-22', 'late'],
  ['before today', 0, '2026-12-22', undefined],
  ['before today', 5, '2026-12-22', undefined],
  ['today', 4, '2026-12-23', 'late'],
  ['after today', 1, '2026-12-24', 'wait'],
  ['in the next year', 4, '2027-01-02', 'wait'],
])("marks a day in a student's calendar: lesson %s, attendance code %s", (_, signStatus, date, state) => {
  const marks = studentLessonStatesByDate([{ date, signStatus, is_course: 1 }], '2026-12-23')
  expect(marks).toEqual({ [date]: state })
  // `toEqual` treats a key with the value undefined like a missing key. This check proves that a
  // day without a known state, such as code 5 on a past day, still has its entry.
  expect(date in marks).toBe(true)
})

test("doesn't mark days without lessons in a student's calendar", () => {
  expect(studentLessonStatesByDate([{ date: '2026-12-22', is_course: 0, signStatus: 1 }])).toEqual({})
})

test("formats the time of a student's lesson", () => {
  const [start_time, end_time] = ['2026-12-23 09:00:00', '2026-12-23 10:30:00']
  const scheduleInfo = { day_date: '2026-12-23', start_time, end_time }
  expect(studentLessonTimeText({ id: '1', scheduleInfo })).toBe('2026-12-23 09:00:00~10:30:00')
})
