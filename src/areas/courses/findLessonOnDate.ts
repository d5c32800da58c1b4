import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { getDateSchedule } from './api/schedule'
import { timetableFilter } from './records/account'
import type { PlannedLesson } from './records/schedule'

/** Finds a planned lesson by its id after a page reload. The back end only returns lessons by day, so the date is needed, too. */
export async function findLessonOnDate(
  plannedLessonId: string,
  date: string | undefined,
): Promise<PlannedLesson | undefined> {
  const day = date && (await unwrap(getDateSchedule({ ...timetableFilter(), date })))
  return day ? day.list?.find((lesson) => is(lesson.id, plannedLessonId)) : undefined
}
