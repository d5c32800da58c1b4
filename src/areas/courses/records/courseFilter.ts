import { is } from '@/common/codes'
import type { LessonQuery } from '../api/lessons'
import type { Lesson } from './lesson'
import type { Teacher } from './teacher'

/** What narrows a list of courses beside its name. */
export interface CourseFilter {
  cate_id?: string
  /** Whether the platform has let it through; 0 for all. */
  status: keyof typeof reviews | 0
  teacher?: Pick<Teacher, 'id' | 'b_user_id'>
}

/** What the platform says of a course, which it examines after each change. */
export const reviews = { 1: '审核通过', [-1]: '审核中', [-2]: '审核驳回' } as const

export const isNarrowed = ({ cate_id, status, teacher }: CourseFilter) =>
  Boolean(cate_id || status || teacher)

/** A teacher's own account finds the courses of its own. */
export const filterToSend = (
  { cate_id, status, teacher }: CourseFilter,
  name: string,
  ownAccount?: string,
): Partial<LessonQuery> => {
  const b_user_id = teacher?.b_user_id || ownAccount
  return {
    ...(b_user_id && { b_user_id }),
    ...(status && { status }),
    ...(cate_id && { cate_id }),
    ...(name && { name }),
  }
}

/** The back end finds the courses of a teacher by his account. Of those who have none it gives everybody's. */
export const isByTeacher = ({ teacher }: CourseFilter, { teacherInfo }: Pick<Lesson, 'teacherInfo'>) =>
  !teacher || Boolean(teacher.b_user_id) || is(teacherInfo?.id, teacher.id)
