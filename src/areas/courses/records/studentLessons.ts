import { isOn } from '@/common/codes'
import { serverToday } from '@/platform/serverTime'
import type { DayMark, LessonState, StudentLesson } from './schedule'

/** Names and states of a student's attendance, by `signStatus`. */
const attendanceStates: Record<number, { name: string; state: LessonState }> = {
  0: { name: '待上课', state: 'wait' },
  1: { name: '正常上课', state: 'complete' },
  2: { name: '请假', state: 'late' },
  3: { name: '迟到', state: 'late' },
  4: { name: '旷课', state: 'late' },
  5: { name: '早退', state: 'late' },
}
const notRecorded = { name: '未签到', state: 'late' } as const

export const studentAttendanceState = ({ signStatus }: StudentLesson): { state: LessonState; name: string } =>
  attendanceStates[Number(signStatus ?? NaN)] ?? notRecorded

const timePart = (dateTime = '') => dateTime.split(' ')[1] ?? ''

/** Returns the time of the lesson, e.g. "2026-12-23 09:00:00~10:30:00". */
export const studentLessonTimeText = ({ scheduleInfo }: StudentLesson): string | null | undefined =>
  scheduleInfo &&
  `${scheduleInfo.day_date ?? ''} ${timePart(scheduleInfo.start_time)}~${timePart(scheduleInfo.end_time)}`

const calendarStates: Record<number, LessonState> = { 1: 'complete', 2: 'late', 3: 'late', 4: 'late' }

/**
 * Returns the state of each day with lessons. For today and past days, the state is undefined if the attendance isn't recorded or
 * if the student left early.
 */
export const studentLessonStatesByDate = (
  days: readonly DayMark[],
  today = serverToday(),
): Record<string, LessonState | undefined> =>
  Object.fromEntries(
    days
      .filter(({ is_course }) => isOn(is_course))
      .map(({ date, signStatus }) => [date, date > today ? 'wait' : calendarStates[Number(signStatus)]]),
  )
