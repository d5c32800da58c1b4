import { is, isOn, codeText } from '@/common/codes'
import type { Code } from '@/common/codes'
import { dayOfTime, getRealTime, withoutSeconds, timestampOf } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'
import { serverNow } from '@/platform/serverTime'
import type { DayMark, LessonState, PlannedLesson, AttendanceRecord } from './schedule'

type LessonTime = Pick<PlannedLesson, 'start_time' | 'end_time'>

/** Formats the time of a lesson, e.g. "2026-12-23 09:00 - 10:30". Includes the end date if the lesson ends on another day. */
export function lessonTimeText({ start_time, end_time }: LessonTime): string {
  const end = withoutSeconds(end_time)
  return `${withoutSeconds(start_time)} - ${dayOfTime(end_time) === dayOfTime(start_time) ? end.slice(11) : end}`
}

/** Returns the lesson's name and time, shown at the top of the page on which the teacher signs in. */
export const describeLesson = (lesson: PlannedLesson): string => {
  const name = lesson.lessonInfo?.name
  return joinWithCommas(name && `“${name}”`, lessonTimeText(lesson))
}

/**
 * Returns the state of a lesson. The state shows whether the teacher has signed in for the lesson, not whether students attended.
 */
const lessonState = ({ signStatus }: Pick<PlannedLesson, 'signStatus'>): LessonState =>
  is(signStatus, 0) ? 'wait' : is(signStatus, 1) ? 'complete' : 'late'

const progressNames: Record<LessonState, string> = { wait: '未完成', complete: '已上课', late: '缺勤' }

export function lessonProgress(lesson: Pick<PlannedLesson, 'signStatus'>): {
  state: LessonState
  name: string
} {
  const state = lessonState(lesson)
  return { state, name: progressNames[state] }
}

export const lessonStatesByDate = (days: readonly DayMark[]): Record<string, LessonState> =>
  Object.fromEntries(
    days.filter(({ is_course }) => isOn(is_course)).map((day) => [day.date, lessonState(day)] as const),
  )

const isDayOver = ({ start_time }: Pick<PlannedLesson, 'start_time'>, today: string) =>
  dayOfTime(start_time) < today

/**
 * Whether the students' attendance can be recorded. On the day of the lesson, the teacher has to sign in for the lesson first.
 * From the next day on, attendance can be recorded without signing in.
 */
export const isTeacherSignedInOrDayOver = (
  lesson: Pick<PlannedLesson, 'start_time' | 'signStatus'>,
  today: string,
): boolean => !is(lesson.signStatus, 0) || isDayOver(lesson, today)

const HALF_AN_HOUR = 30 * 60 * 1000

/**
 * Returns an error message if the teacher can't sign in for a lesson now. Signing in is possible from half an hour before the
 * lesson until the end of the day.
 */
export function teacherSignInError(lesson: Pick<PlannedLesson, 'start_time'>, now = serverNow()): string {
  if (now < timestampOf(lesson.start_time) - HALF_AN_HOUR) return '您可提前30分钟做打卡准备，当前未到规定时间'
  return isDayOver(lesson, dayOfTime(getRealTime(now, false))) ? '当前已过规定时间，无法进入打卡' : ''
}

/** Attendance codes that can be recorded for a student. */
export const attendanceNames: Record<number, string> = {
  1: '正常签到',
  2: '请假',
  3: '迟到',
  4: '旷课',
  5: '早退',
}

export const attendanceText = (status: Code | null | undefined): string =>
  is(status, 0) ? '未签到' : codeText(status, attendanceNames) || '请选择'

/** Whether the student attended the lesson. Students who came late or left early count as present. */
export const isPresent = ({ sign_status }: Pick<AttendanceRecord, 'sign_status'>): boolean =>
  is(sign_status, 1, 3, 5)
