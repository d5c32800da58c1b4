import { is, isOn, codeText } from '@/common/codes'
import type { Code } from '@/common/codes'
import { dayOfTime, getRealTime, withoutSeconds, timestampOf } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'
import { serverNow } from '@/platform/serverTime'
import type { DayMark, LessonState, PlannedLesson, AttendanceRecord } from './schedule'

type LessonTime = Pick<PlannedLesson, 'start_time' | 'end_time'>

/** As in "2026-12-23 09:00 - 10:30"; a lesson that ends on another day says so. */
export function lessonTimeText({ start_time, end_time }: LessonTime): string {
  const end = withoutSeconds(end_time)
  return `${withoutSeconds(start_time)} - ${dayOfTime(end_time) === dayOfTime(start_time) ? end.slice(11) : end}`
}

/** A lesson above what is filled in about it. */
export const describeLesson = (lesson: PlannedLesson): string => {
  const name = lesson.lessonInfo?.name
  return joinWithCommas(name && `“${name}”`, lessonTimeText(lesson))
}

/** How a lesson has gone for the school; who was there is each student's own. */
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

/** Whether attendance can be taken: once a lesson was signed in for, or when nobody can do that any more. */
export const isTeacherSignedInOrDayOver = (
  lesson: Pick<PlannedLesson, 'start_time' | 'signStatus'>,
  today: string,
): boolean => !is(lesson.signStatus, 0) || isDayOver(lesson, today)

const HALF_AN_HOUR = 30 * 60 * 1000

/** Why a teacher can't sign in for a lesson; nothing from half an hour before it until its day ends. */
export function teacherSignInError(lesson: Pick<PlannedLesson, 'start_time'>, now = serverNow()): string {
  if (now < timestampOf(lesson.start_time) - HALF_AN_HOUR) return '您可提前30分钟做打卡准备，当前未到规定时间'
  return isDayOver(lesson, dayOfTime(getRealTime(now, false))) ? '当前已过规定时间，无法进入打卡' : ''
}

/** What can be recorded about a student at a lesson. */
export const attendanceNames: Record<number, string> = {
  1: '正常签到',
  2: '请假',
  3: '迟到',
  4: '旷课',
  5: '早退',
}

export const attendanceText = (status: Code | null | undefined): string =>
  is(status, 0) ? '未签到' : codeText(status, attendanceNames) || '请选择'

/** Who came late or left early was there. */
export const isPresent = ({ sign_status }: Pick<AttendanceRecord, 'sign_status'>): boolean =>
  is(sign_status, 1, 3, 5)
