import { unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { is } from '@/common/codes'
import { getCourse, getOfflineCourse } from './api/courses'
import type { Course } from './records/course'

/**
 * A course as its shop has it: no call gives a single one, so it is looked for on the shelf and off it. Without `if_more`
 * it is an offline one.
 */
export async function findCourse(
  { if_more, name }: { if_more?: 1 | -1; name?: string },
  matches: (course: Course) => boolean,
): Promise<Course | undefined> {
  for (const if_show of [-1, 1] as const) {
    const query = { if_show, page: 1, limit: 1000, ...(name && { name }) }
    const load = () => (if_more ? getCourse({ ...query, if_more }) : getOfflineCourse(query))
    const page = await unwrap(asPageLoad(load))
    const course = page?.list?.find(matches)
    if (course) return course
  }
  return undefined
}

/**
 * The course that a form changes, as it stands by now: the list that has handed it over may have been open for hours. By its
 * name it is found sooner, unless a colleague has given it another one.
 */
export async function loadLatestCourse(
  id: string,
  staleCourse?: Course,
  if_more?: 1 | -1,
): Promise<Course | undefined> {
  const matches = (one: Course) => is(one.id, id)
  const found = staleCourse && (await findCourse({ if_more, name: staleCourse.name }, matches))
  return found ?? (await findCourse({ if_more }, matches)) ?? staleCourse
}
