import { is } from '@/common/codes'
import type { CourseQuery } from '../api/courses'
import type { Course } from './course'
import type { Teacher } from './teacher'

/** Filters of a course list, apart from the search by name. */
export interface CourseFilter {
  cate_id?: string
  /** Status of the platform's review. 0: all courses. */
  status: keyof typeof reviewStates | 0
  teacher?: Pick<Teacher, 'id' | 'b_user_id'>
}

/** Names of the review statuses. The platform reviews an online course after each change. */
export const reviewStates = { 1: '审核通过', [-1]: '审核中', [-2]: '审核驳回' } as const

export const isCourseFilterActive = ({ cate_id, status, teacher }: CourseFilter): boolean =>
  Boolean(cate_id || status || teacher)

/**
 * Converts the filters into query fields. `ownAccount` is the user id of a signed-in teacher, who only sees their own courses.
 */
export const toCourseQuery = (
  { cate_id, status, teacher }: CourseFilter,
  name: string,
  ownAccount?: string,
): Partial<CourseQuery> => {
  const b_user_id = teacher?.b_user_id || ownAccount
  return {
    ...(b_user_id && { b_user_id }),
    ...(status && { status }),
    ...(cate_id && { cate_id }),
    ...(name && { name }),
  }
}

/**
 * Whether a course is shown when the list is filtered by teacher. The back end can only filter by teachers who have a user
 * account. For other teachers, it returns all courses, so the app filters them.
 */
export const isShownByTeacherFilter = (
  { teacher }: CourseFilter,
  { teacherInfo }: Pick<Course, 'teacherInfo'>,
): boolean => !teacher || Boolean(teacher.b_user_id) || is(teacherInfo?.id, teacher.id)
