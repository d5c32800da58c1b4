import { unwrap } from '@/api/reply'
import { asPageLoad } from '@/api/requestContext'
import { is } from '@/common/codes'
import { getCourse, getOfflineCourse } from './api/courses'
import type { Course } from './records/course'

/**
 * Finds a course in the lists of courses on and off the shelf, because the endpoints for school managers can't return a single
 * course. `if_more` selects the kind of course. 1: series, -1: single online course, missing: offline course.
 */
export async function findCourse(
  { if_more, name }: { if_more?: 1 | -1; name?: string },
  matches: (course: Course) => boolean,
): Promise<Course | undefined> {
  for (const if_show of [-1, 1] as const) {
    const query = { if_show, page: 1, limit: 1000, ...(name && { name: name.trim() }) }
    const load = () => (if_more ? getCourse({ ...query, if_more }) : getOfflineCourse(query))
    const page = await unwrap(asPageLoad(load))
    const course = page?.list?.find(matches)
    if (course) return course
  }
  return undefined
}

/**
 * Loads the latest version of a course, because the course list that opened the form may be hours old. The app searches by name
 * first, which is faster.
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
