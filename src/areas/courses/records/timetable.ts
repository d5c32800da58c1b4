import { is, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { dayOf, getRealTime, minuteOf, momentOf } from '@/common/dates'
import type { DayMark, LessonState, ScheduleEntry } from './schedule'

/** By the `signStatus` of a lesson, or of a day with lessons. */
export function stateOf(signStatus: Switch): LessonState {
  if (is(signStatus, 0)) return 'wait'
  return is(signStatus, 1) ? 'complete' : 'late'
}

/** How a lesson reads in the list of its day. */
export const stateWords: Readonly<Record<LessonState, string>> = {
  wait: '未完成',
  complete: '已上课',
  late: '缺勤',
}

export const timetableMarks = (days: readonly DayMark[]): Record<string, LessonState> =>
  Object.fromEntries(
    days
      .filter(({ is_course }) => isOn(is_course))
      .map(({ date, signStatus }) => [date, stateOf(signStatus)]),
  )

/** As in "2026-12-23 09:00 - 10:30", with both days where the lesson ends on another one. */
export function lessonTime({ start_time, end_time }: Pick<ScheduleEntry, 'start_time' | 'end_time'>) {
  const end = minuteOf(end_time)
  const isOneDay = dayOf(start_time) === dayOf(end)
  return `${minuteOf(start_time)} - ${isOneDay ? end.split(' ')[1] : end}`
}

export const lessonFacts = (lesson: ScheduleEntry) => ({
  '时间： ': lessonTime(lesson),
  '教室: ': lesson.roomInfo?.name,
  '老师：': lesson.teacherInfo?.name,
  '班级：': lesson.classInfo?.name,
})

const HALF_AN_HOUR = 30 * 60 * 1000

/** Why a teacher can't sign in for a lesson now; empty if he can. He can until the day is over, also after the lesson. */
export function signInBarrier(start: string, now = Date.now()): string {
  if (now < momentOf(start) - HALF_AN_HOUR) return '您可提前30分钟做打卡准备，当前未到规定时间'
  return dayOf(getRealTime(now, false)) > dayOf(start) ? '当前已过规定时间，无法进入打卡' : ''
}
