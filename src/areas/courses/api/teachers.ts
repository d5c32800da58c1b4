import { unwrap } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { currentUserFilter } from '../records/account'
import type { Teacher, TeacherExtension, TeacherRecord } from '../records/teacher'
import { schoolRequest, schoolReadRequest } from './courses'
import type { ListReply } from './courses'
import { learningReadRequest } from './learning'

/** Loads teachers: all, or only those with the user id `b_user_id` or with the assistant whose user id is `assistant_id`. */
export const getTeacher = (
  fields: { page?: number; limit?: number; assistant_id?: string; b_user_id?: string } = {},
): ListReply<Teacher> => schoolReadRequest('teacher_getTeacherList', fields)

/** Loads all teachers whom the user can access. If the user is a teacher, returns only the user's own record. */
export const loadAccessibleTeachers = async (): Promise<Teacher[]> =>
  (await unwrap(getTeacher({ limit: 10_000, ...currentUserFilter() })))?.list ?? []

export const getTeacherInfo = (fields: {
  id?: string
  user_id?: string
  b_user_id?: string
}): Promise<ScriptReply<TeacherRecord | null>> => schoolReadRequest('teacher_findTeacherInfo', fields)

export const editTeacher = (fields: Partial<Teacher> & { user_id?: string; recommend_lesson_ids?: string }) =>
  schoolRequest('teacher_editTeacher', fields)

export const editTeacherExtend = (fields: TeacherExtension & { teacher_id: string }) =>
  schoolRequest('teacher_editTeacherExtend', fields)

/** Loads a teacher's record from the course service. If the user isn't a teacher, the response has the code -1 and a message. */
export const phpFindTeacherInfo = (fields: {
  id?: string
  user_id?: string
  b_user_id?: string
}): Promise<ScriptReply<TeacherRecord | null>> => learningReadRequest('teacher_findTeacherInfo', fields)
