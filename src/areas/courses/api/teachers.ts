import { unwrap } from '@/api/reply'
import { ofUser } from '../records/account'
import type { Teacher, TeacherExtension, TeacherRecord } from '../records/teacher'
import { readLearning } from './learning'
import { manage, readSchool } from './lessons'
import type { ListReply } from './lessons'

/** By the account of a teacher, or of the assistant who sees to several. */
export const getTeacher = (
  fields: { page?: number; limit?: number; assistant_id?: string; b_user_id?: string } = {},
): ListReply<Teacher> => readSchool('teacher_getTeacherList', fields)

/** All teachers whom the user sees to; of a teacher himself. */
export const getOwnTeachers = async (): Promise<Teacher[]> =>
  (await unwrap(getTeacher({ limit: 10_000, ...ofUser() })))?.list ?? []

export const getTeacherInfo = (fields: { id?: string; user_id?: string; b_user_id?: string }) =>
  readSchool<TeacherRecord | null>('teacher_findTeacherInfo', fields)

export const editTeacher = (fields: Partial<Teacher> & { user_id?: string; recommend_lesson_ids?: string }) =>
  manage('teacher_editTeacher', fields)

export const editTeacherExtend = (fields: TeacherExtension & { teacher_id: string }) =>
  manage('teacher_editTeacherExtend', fields)

/** The same record from the course service, which answers -1 with a word about it when the user is no teacher. */
export const phpFindTeacherInfo = (fields: { id?: string; user_id?: string; b_user_id?: string }) =>
  readLearning<TeacherRecord | null>('teacher_findTeacherInfo', fields)
