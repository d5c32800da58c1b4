import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { withoutSeconds } from '@/common/dates'
import { getDateSchedule, getSignInfo } from './api/schedule'
import type { LessonPlan } from './records/lessonPlan'

/**
 * Whether the back end has saved a planned lesson: the timetable has to contain the lesson with its course, room and student. Other
 * lessons at the same time come from colleagues.
 */
export async function isLessonPlanStored({
  course,
  teacher,
  room,
  student,
  slot,
  start_date,
}: LessonPlan): Promise<boolean> {
  const day = await unwrap(getDateSchedule({ teacher_id: teacher!.id, date: start_date }))
  const start = `${start_date} ${slot!.start.padStart(5, '0')}`
  const lessons = (day?.list ?? []).filter(
    ({ start_time, end_time, lessonInfo, roomInfo }) =>
      withoutSeconds(start_time) === start &&
      withoutSeconds(end_time).endsWith(` ${slot!.end.padStart(5, '0')}`) &&
      (!lessonInfo || lessonInfo.name === course!.name) &&
      (!roomInfo || roomInfo.name === room!.name),
  )
  const signs = await Promise.all(lessons.map(({ id }) => unwrap(getSignInfo({ course_list_id: id }))))
  return signs.some((reply) => reply?.list?.some(({ student_id }) => is(student_id, student!.id)))
}
