import { unwrap } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { currentUserFilter } from '../records/account'
import type { Teacher, TeacherExtension, TeacherRecord } from '../records/teacher'
import { schoolRequest, schoolReadRequest } from './courses'
import type { ListReply } from './courses'
import { learningReadRequest } from './learning'

/** By the account of a teacher, or of the assistant who sees to several. */
export const getTeacher = (
  fields: { page?: number; limit?: number; assistant_id?: string; b_user_id?: string } = {},
): ListReply<Teacher> => schoolReadRequest('teacher_getTeacherList', fields)

/** All teachers whom the user sees to; of a teacher himself. */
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

/** The same record from the course service, which answers -1 with a word about it when the user is no teacher. */
export const phpFindTeacherInfo = (fields: {
  id?: string
  user_id?: string
  b_user_id?: string
}): Promise<ScriptReply<TeacherRecord | null>> => learningReadRequest('teacher_findTeacherInfo', fields)
