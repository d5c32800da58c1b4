import { is, isEmpty } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { ownSchool } from './ownSchool'
import { isTeacher } from './records/account'
import type { Lesson } from './records/lesson'

/**
 * Courses at a school are changed by its own teachers alone, those of the platform by whoever may write one. Others read why
 * nothing happens.
 */
export function useSchoolRule(isSchoolCourse = false) {
  let school: Lesson['school_id']

  async function isOwn({ school_id }: Lesson) {
    if (isEmpty(school_id) || is(school_id, 0)) return !isTeacher()
    if (!isTeacher()) return false
    school ??= await ownSchool()
    return !isEmpty(school) && is(school_id, school)
  }

  return async (course: Lesson) => {
    const may = !isSchoolCourse || (await isOwn(course))
    if (!may) toast('只能编辑所属校区的课程')
    return may
  }
}
