import { isOn } from '@/common/codes'
import { platformDay } from '@/platform/clock'
import type { DayMark, LessonState, StudentLesson } from './schedule'

/** How a student's part in a lesson reads, by its `signStatus`. */
const signs: Record<number, { name: string; state: LessonState }> = {
  0: { name: '待上课', state: 'wait' },
  1: { name: '正常上课', state: 'complete' },
  2: { name: '请假', state: 'late' },
  3: { name: '迟到', state: 'late' },
  4: { name: '旷课', state: 'late' },
  5: { name: '早退', state: 'late' },
}
const unsigned = { name: '未签到', state: 'late' } as const

export const signOf = ({ signStatus }: StudentLesson): { state: LessonState; name: string } =>
  signs[Number(signStatus ?? NaN)] ?? unsigned

const timeOf = (dateTime = '') => dateTime.split(' ')[1] ?? ''

/** As in "2026-12-23 09:00:00~10:30:00". */
export const lessonHours = ({ scheduleInfo }: StudentLesson) =>
  scheduleInfo &&
  `${scheduleInfo.day_date ?? ''} ${timeOf(scheduleInfo.start_time)}~${timeOf(scheduleInfo.end_time)}`

const states: Record<number, LessonState> = { 1: 'complete', 2: 'late', 3: 'late', 4: 'late' }

/** Days with lessons, by how they went. Of some that are over nobody has said it, or it does not matter. */
export const marksOf = (
  days: readonly DayMark[],
  today = platformDay(),
): Record<string, LessonState | undefined> =>
  Object.fromEntries(
    days
      .filter(({ is_course }) => isOn(is_course))
      .map(({ date, signStatus }) => [date, date > today ? 'wait' : states[Number(signStatus)]]),
  )
