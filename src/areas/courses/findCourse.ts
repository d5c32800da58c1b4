import { forPage } from '@/api/ask'
import { taken } from '@/api/reply'
import { getCourse } from './api/lessons'
import type { Lesson } from './records/lesson'

/** A course as its shop has it: no call gives a single one, so it is looked for on the shelf and off it. */
export async function findCourse(
  query: { if_more: 1 | -1; name?: string },
  isWanted: (course: Lesson) => boolean,
): Promise<Lesson | undefined> {
  for (const if_show of [-1, 1] as const) {
    const page = await taken(forPage(() => getCourse({ ...query, if_show, page: 1, limit: 1000 })))
    const course = page?.list?.find(isWanted)
    if (course) return course
  }
  return undefined
}
