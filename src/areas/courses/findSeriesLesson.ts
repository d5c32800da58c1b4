import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { getSubCourse } from './api/courses'
import type { SeriesLesson } from './records/course'

/**
 * Loads the latest version of a series lesson. Saving also sends the unchanged fields, so saving an old version would undo the
 * changes of colleagues.
 */
export async function findSeriesLesson(seriesId: string, id = ''): Promise<SeriesLesson | undefined> {
  const lessons = await unwrap(getSubCourse({ master_lesson_id: seriesId }))
  return lessons?.list?.find((one) => is(one.id, id))
}
