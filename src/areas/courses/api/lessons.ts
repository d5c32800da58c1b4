import { serviceRequest } from '@/api/clients/service'
import type { ScriptReply } from '@/api/reply'
import type { ChildLesson, Lesson, LessonCategory } from '../records/lesson'
import type { FeePackage, School } from '../records/offline'

/** What the script service answers lists with. */
export type ListReply<Row> = Promise<ScriptReply<{ list?: Row[] | null } | null>>

/** What asks the school's service, which is always asked by POST: `code` is the caller's to test. */
export const school =
  (options: Parameters<typeof serviceRequest>[2]) =>
  <Data = unknown>(method: string, fields: object = {}) =>
    serviceRequest<Data>(`education.${method}`, { ...fields }, { httpMethod: 'POST', ...options })

/** For whoever runs the school. */
export const manage = school({ admin: true })
export const readSchool = school({ admin: true, writes: false })

export interface LessonQuery {
  page: number
  limit: number
  if_show: 1 | -1
  b_user_id?: string
  status?: number
  cate_id?: string
  name?: string
}

/** `if_more` is 1 for series. */
export const getCourse = (fields: LessonQuery & { if_more: 1 | -1 }): ListReply<Lesson> =>
  readSchool('lesson_getManagerLessonList', fields)

export const getOfflineCourse = (fields: Partial<LessonQuery> & { teacher_id?: string }): ListReply<Lesson> =>
  readSchool('lesson_getManagerGoodsLessonList', fields)

/** Of a teacher only those that he has courses in. */
export const getCourseCate = (fields: { teacher_id?: string } = {}): ListReply<LessonCategory> =>
  readSchool('cate_getLessonCateList', fields)

export const getDiscipline = (): ListReply<LessonCategory> => readSchool('cate_getSubjectCateList')

/** Without an `id` it is a new one. */
export const editCourse = (fields: Partial<Lesson> & { user_id?: string }) =>
  manage('lesson_editLessonInfo', fields)

export const editOfflineCourse = (fields: Partial<Lesson> & { user_id?: string }) =>
  manage('lesson_editGoodsLessonInfo', fields)

export const editCourseShow = (fields: { id: string; if_show: 1 | -1 }) => manage('lesson_ifShow', fields)

export const getSubCourse = (fields: { master_lesson_id: string }): ListReply<ChildLesson> =>
  readSchool('lesson_getManagerChildLessonList', fields)

export const addSubCourse = (fields: Partial<ChildLesson> & { status: 1; sort_val: 1 }) =>
  manage('lesson_editChildLesson', fields)

export const delSubCourse = (fields: { master_lesson_id: string; id: string }) =>
  manage('lesson_delChildLesson', fields)

export const getSchool = (): ListReply<School> => readSchool('school_getSchoolList')

export const getPackage = (fields: { limit: number }): ListReply<FeePackage> =>
  readSchool('rates_index', fields)

export const editPackage = (fields: Omit<FeePackage, 'id'> & { status: 1; user_id?: string }) =>
  manage('rates_editRates', fields)
