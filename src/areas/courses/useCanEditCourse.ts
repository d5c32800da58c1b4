import { is, isEmpty } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { loadOwnSchoolId } from './loadOwnSchoolId'
import { isTeacher } from './records/account'
import type { Course } from './records/course'

/**
 * Returns a function that checks whether the user can edit a course, and shows a message if not. Teachers can only edit offline
 * courses of their own school. Other users can only edit offline courses without a school.
 */
export function useCanEditCourse(isSchoolCourse = false): (course: Course) => Promise<boolean> {
  let school: Course['school_id']

  async function isOwnSchoolCourse({ school_id }: Course) {
    if (isEmpty(school_id) || is(school_id, 0)) return !isTeacher()
    if (!isTeacher()) return false
    school ??= await loadOwnSchoolId()
    return !isEmpty(school) && is(school_id, school)
  }

  return async (course: Course) => {
    const may = !isSchoolCourse || (await isOwnSchoolCourse(course))
    if (!may) toast('只能编辑所属校区的课程')
    return may
  }
}
