/*
 * Checks when a teacher can sign in for a lesson, when the attendance list opens, and how lesson
 * times and attendance codes are shown. The current time or day is passed in wherever it matters,
 * so the results don't depend on when the tests run.
 */
import { expect, test } from 'vitest'
import {
  attendanceText,
  isTeacherSignedInOrDayOver,
  isPresent,
  lessonTimeText,
  lessonStatesByDate,
  lessonProgress,
  teacherSignInError,
} from './timetable'

const early = '您可提前30分钟做打卡准备，当前未到规定时间'
const late = '当前已过规定时间，无法进入打卡'

// The lower limit is inclusive: half an hour before 9:00 is 08:30:00, which is allowed, while one
// second earlier is not. The upper limit is the change of day, not the end of the lesson, so
// 23:59:59 still passes.
test.each([
  ['2026-03-05 08:29:59', early],
  ['2026-03-05 08:30:00', ''],
  ['2026-03-05 09:00:00', ''],
  ['2026-03-05 23:59:59', ''],
  ['2026-03-06 00:00:00', late],
  ['2026-03-04 23:59:00', early],
])('checks the sign-in time for a lesson at 9:00 on 5 March: at %s the error is "%s"', (now, word) => {
  expect(teacherSignInError({ start_time: '2026-03-05 09:00:00' }, new Date(now).getTime())).toBe(word)
})

test('allows opening the attendance list after the teacher has signed in for the lesson or the day is over', () => {
  const on = (today: string, signStatus: number) =>
    isTeacherSignedInOrDayOver({ start_time: '2026-03-05 09:00:00', signStatus }, today)
  expect([on('2026-03-05', 1), on('2026-03-05', 0), on('2026-03-06', 0)]).toEqual([true, false, true])
})

test('lets a teacher sign in before midnight for a lesson that starts just after midnight', () => {
  const lesson = { start_time: '2026-03-01 00:10:00' }
  // This constructor counts months from 0, so 1 is February. Half an hour before 00:10 on 1 March
  // is 23:40 on 28 February, the first minute in which signing in works.
  expect(teacherSignInError(lesson, new Date(2026, 1, 28, 23, 40).getTime())).toBe('')
  expect(teacherSignInError(lesson, new Date(2026, 1, 28, 23, 39).getTime())).toBe(early)
})

test.each([
  ['2026-03-05 09:00:00', '2026-03-05 10:30:00', '2026-03-05 09:00 - 10:30'],
  ['2026-12-31 22:00:00', '2027-01-01 01:00:00', '2026-12-31 22:00 - 2027-01-01 01:00'],
])('formats the time of a lesson from %s to %s as %s', (start_time, end_time, text) => {
  expect(lessonTimeText({ start_time, end_time })).toBe(text)
})

// Codes 3 and 5 count as present for a student, but give the state `late` for a lesson. Code 9 and
// null match no known code, so they also end up as `late`.
test.each([
  [0, '未签到', false, 'wait', '未完成'],
  ['1', '正常签到', true, 'complete', '已上课'],
  [2, '请假', false, 'late', '缺勤'],
  ['3', '迟到', true, 'late', '缺勤'],
  [4, '旷课', false, 'late', '缺勤'],
  [5, '早退', true, 'late', '缺勤'],
  [9, '请选择', false, 'late', '缺勤'],
  [null, '请选择', false, 'late', '缺勤'],
])(
  'shows what attendance code %s means for a student and for a lesson',
  (code, name, present, state, progress) => {
    expect([attendanceText(code), isPresent({ sign_status: code })]).toEqual([name, present])
    expect(lessonProgress({ signStatus: code })).toEqual({ state, name: progress })
  },
)

test('marks only days with lessons in the timetable', () => {
  const days = [
    { date: '2026-03-05', is_course: 1, signStatus: '1' },
    { date: '2026-03-06', is_course: 0, signStatus: 0 },
    { date: '2026-03-07', is_course: true, signStatus: 0 },
  ]
  expect(lessonStatesByDate(days)).toEqual({ '2026-03-05': 'complete', '2026-03-07': 'wait' })
})
