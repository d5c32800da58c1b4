import { is } from '@/common/codes'
import { getUser } from '@/store/service'
import type { TeacherFilter } from '../api/schedule'

/** Who works with courses: an administrator and an assistant see to several teachers, a teacher to himself. */
const hasAccountType = (code: number) => is(getUser()?.type, code)

export const isAdministrator = (): boolean => hasAccountType(1)
export const isTeacher = (): boolean => hasAccountType(8)
export const isAssistantOfTeachers = (): boolean => hasAccountType(10)

/** Narrows students and teachers to those of the user, if he doesn't see to all of them. */
export function currentUserFilter(): { b_user_id?: string; assistant_id?: string } {
  const id = getUser()?.id
  if (isTeacher()) return { b_user_id: id }
  return isAssistantOfTeachers() ? { assistant_id: id } : {}
}

/** Everybody else sees the lessons of all teachers, or only his own. */
export const canChooseTeacher = (): boolean => isAdministrator() || isAssistantOfTeachers()

/** Whose lessons the user sees: his own, those of a teacher whom he has chosen, or of all whom he sees to. */
export function timetableFilter(teacherId?: string): TeacherFilter {
  const id = getUser()?.id
  if (isTeacher()) return { user_id: id }
  if (teacherId && canChooseTeacher()) return { teacher_id: teacherId }
  return isAssistantOfTeachers() ? { assistant_id: id } : {}
}
