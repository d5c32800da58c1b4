import { is } from '@/common/codes'
import { getUser } from '@/store/service'
import type { TeacherFilter } from '../api/schedule'

/** Whether the user has this type of account. 1: administrator, 8: teacher, 10: assistant who looks after several teachers. */
const hasAccountType = (code: number) => is(getUser()?.type, code)

export const isAdministrator = (): boolean => hasAccountType(1)
export const isTeacher = (): boolean => hasAccountType(8)
export const isAssistantOfTeachers = (): boolean => hasAccountType(10)

/**
 * Returns a filter for lists of students and teachers. Signed-in teachers and assistants only see their own students and
 * teachers.
 */
export function currentUserFilter(): { b_user_id?: string; assistant_id?: string } {
  const id = getUser()?.id
  if (isTeacher()) return { b_user_id: id }
  return isAssistantOfTeachers() ? { assistant_id: id } : {}
}

/** Whether the user can filter the timetable by teacher. */
export const canChooseTeacher = (): boolean => isAdministrator() || isAssistantOfTeachers()

/**
 * Returns the query fields for the user's timetable: a teacher's own lessons, the selected teacher's lessons, or the lessons of
 * all teachers whom the user can access.
 */
export function timetableFilter(teacherId?: string): TeacherFilter {
  const id = getUser()?.id
  if (isTeacher()) return { user_id: id }
  if (teacherId && canChooseTeacher()) return { teacher_id: teacherId }
  return isAssistantOfTeachers() ? { assistant_id: id } : {}
}
