import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { withoutSeconds } from '@/common/dates'
import { getDateSchedule, getSignInfo } from './api/schedule'
import type { LessonPlan } from './records/lessonPlan'

/** Whether the back end has saved a planned lesson: the timetable has to contain the lesson and its student. */
export async function isLessonPlanStored({
  teacher,
  student,
  slot,
  start_date,
}: LessonPlan): Promise<boolean> {
  const day = await unwrap(getDateSchedule({ teacher_id: teacher!.id, date: start_date }))
  const start = `${start_date} ${slot!.start.padStart(5, '0')}`
  const lesson = day?.list?.find(({ start_time }) => withoutSeconds(start_time) === start)
  if (!lesson) return false
  const signs = await unwrap(getSignInfo({ course_list_id: lesson.id }))
  return Boolean(signs?.list?.some(({ student_id }) => is(student_id, student!.id)))
}
