import { forPage } from '@/api/ask'
import { taken } from '@/api/reply'
import { getCourse, getOfflineCourse } from './api/lessons'
import type { Lesson } from './records/lesson'

/**
 * A course as its shop has it: no call gives a single one, so it is looked for on the shelf and off it. Without `if_more`
 * it is an offline one.
 */
export async function findCourse(
  { if_more, name }: { if_more?: 1 | -1; name?: string },
  isWanted: (course: Lesson) => boolean,
): Promise<Lesson | undefined> {
  for (const if_show of [-1, 1] as const) {
    const query = { if_show, page: 1, limit: 1000, ...(name && { name }) }
    const load = () => (if_more ? getCourse({ ...query, if_more }) : getOfflineCourse(query))
    const page = await taken(forPage(load))
    const course = page?.list?.find(isWanted)
    if (course) return course
  }
  return undefined
}
