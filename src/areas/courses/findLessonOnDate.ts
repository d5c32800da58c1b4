import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { getDateSchedule } from './api/schedule'
import { timetableFilter } from './records/account'
import type { PlannedLesson } from './records/schedule'

/** For pages that are reloaded: nothing is handed over any more, and the service gives lessons by their day alone. */
export async function findLessonOnDate(
  id: string,
  date: string | undefined,
): Promise<PlannedLesson | undefined> {
  const day = date && (await unwrap(getDateSchedule({ ...timetableFilter(), date })))
  return day ? day.list?.find((lesson) => is(lesson.id, id)) : undefined
}
