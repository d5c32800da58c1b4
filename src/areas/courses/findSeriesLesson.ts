import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { getSubCourse } from './api/courses'
import type { SeriesLesson } from './records/course'

/** A lesson of a series as it stands by now. It is saved as a whole, with what a colleague has changed meanwhile. */
export async function findSeriesLesson(seriesId: string, id = ''): Promise<SeriesLesson | undefined> {
  const lessons = await unwrap(getSubCourse({ master_lesson_id: seriesId }))
  return lessons?.list?.find((one) => is(one.id, id))
}
