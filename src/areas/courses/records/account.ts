import { is } from '@/common/codes'
import { getUser } from '@/store/service'
import type { Whose } from '../api/schedule'

/** Who works with courses: an administrator and an assistant see to several teachers, a teacher to himself. */
const kindIs = (code: number) => is(getUser()?.type, code)

export const isAdministrator = () => kindIs(1)
export const isTeacher = () => kindIs(8)
export const isAssistant = () => kindIs(10)

/** Narrows students and teachers to those of the user, if he doesn't see to all of them. */
export function ofUser(): { b_user_id?: string; assistant_id?: string } {
  const id = getUser()?.id
  if (isTeacher()) return { b_user_id: id }
  return isAssistant() ? { assistant_id: id } : {}
}

/** Everybody else sees the lessons of all teachers, or only his own. */
export const choosesTeacher = () => isAdministrator() || isAssistant()

/** Whose lessons the user sees: his own, those of a teacher whom he has chosen, or of all whom he sees to. */
export function lessonsOfUser(teacherId?: string): Whose {
  const id = getUser()?.id
  if (isTeacher()) return { user_id: id }
  if (teacherId && choosesTeacher()) return { teacher_id: teacherId }
  return isAssistant() ? { assistant_id: id } : {}
}
