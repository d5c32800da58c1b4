import { is } from '@/common/codes'
import type { CourseQuery } from '../api/courses'
import type { Course } from './course'
import type { Teacher } from './teacher'

/** What narrows a list of courses beside its name. */
export interface CourseFilter {
  cate_id?: string
  /** Whether the platform has let it through; 0 for all. */
  status: keyof typeof reviewStates | 0
  teacher?: Pick<Teacher, 'id' | 'b_user_id'>
}

/** What the platform says of a course, which it examines after each change. */
export const reviewStates = { 1: '审核通过', [-1]: '审核中', [-2]: '审核驳回' } as const

export const isCourseFilterActive = ({ cate_id, status, teacher }: CourseFilter): boolean =>
  Boolean(cate_id || status || teacher)

/** A teacher's own account finds the courses of its own. */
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

/** The back end finds the courses of a teacher by his account. Of those who have none it gives everybody's. */
export const isShownByTeacherFilter = (
  { teacher }: CourseFilter,
  { teacherInfo }: Pick<Course, 'teacherInfo'>,
): boolean => !teacher || Boolean(teacher.b_user_id) || is(teacherInfo?.id, teacher.id)
