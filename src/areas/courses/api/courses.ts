import { serviceRequest } from '@/api/clients/service'
import type { ScriptReply } from '@/api/reply'
import type { SeriesLesson, Course, CourseCategory, CourseSubject } from '../records/course'
import type { CourseFeePackage, School } from '../records/school'

/** Response with a list from the back end for courses and schools. */
export type ListReply<Row> = Promise<ScriptReply<{ list?: Row[] | null } | null>>

/**
 * Creates a function that sends POST requests to the back end for courses and schools. Refused requests don't throw an error, so
 * the caller has to check the response's `code`.
 */
export const createSchoolRequest =
  (options: Parameters<typeof serviceRequest>[2]) =>
  <Data = unknown>(method: string, fields: object = {}) =>
    serviceRequest<Data>(`education.${method}`, { ...fields }, { httpMethod: 'POST', ...options })

/** Sends a request to the endpoints for school managers. */
export const schoolRequest = createSchoolRequest({ admin: true })
export const schoolReadRequest = createSchoolRequest({ admin: true, writes: false })

export interface CourseQuery {
  page: number
  limit: number
  if_show: 1 | -1
  b_user_id?: string
  status?: number
  cate_id?: string
  name?: string
}

/** Loads single courses (`if_more` is -1) or series (`if_more` is 1). */
export const getCourse = (fields: CourseQuery & { if_more: 1 | -1 }): ListReply<Course> =>
  schoolReadRequest('lesson_getManagerLessonList', fields)

export const getOfflineCourse = (fields: Partial<CourseQuery> & { teacher_id?: string }): ListReply<Course> =>
  schoolReadRequest('lesson_getManagerGoodsLessonList', fields)

/** Loads the course categories. With `teacher_id`, only loads the categories of the teacher's courses. */
export const getCourseCate = (fields: { teacher_id?: string } = {}): ListReply<CourseCategory> =>
  schoolReadRequest('cate_getLessonCateList', fields)

export const getDiscipline = (): ListReply<CourseSubject> => schoolReadRequest('cate_getSubjectCateList')

/** Fields of a course to save. Without an `id`, a new course is created. */
type NewOrStoredCourse = Partial<Course> & { user_id?: string }
type NewOrStoredSeriesLesson = Partial<SeriesLesson> & { status: 1; sort_val: 1 }

export const editCourse = (fields: NewOrStoredCourse): Promise<ScriptReply<unknown>> =>
  schoolRequest('lesson_editLessonInfo', fields)

export const editOfflineCourse = (fields: NewOrStoredCourse): Promise<ScriptReply<unknown>> =>
  schoolRequest('lesson_editGoodsLessonInfo', fields)

export const editCourseShow = (fields: { id: string; if_show: 1 | -1 }): Promise<ScriptReply<unknown>> =>
  schoolRequest('lesson_ifShow', fields)

export const getSubCourse = (fields: { master_lesson_id: string }): ListReply<SeriesLesson> =>
  schoolReadRequest('lesson_getManagerChildLessonList', fields)

export const addSubCourse = (fields: NewOrStoredSeriesLesson): Promise<ScriptReply<unknown>> =>
  schoolRequest('lesson_editChildLesson', fields)

export const delSubCourse = (fields: {
  master_lesson_id: string
  id: string
}): Promise<ScriptReply<unknown>> => schoolRequest('lesson_delChildLesson', fields)

export const getSchool = (): ListReply<School> => schoolReadRequest('school_getSchoolList')

export const getPackage = (fields: { limit: number }): ListReply<CourseFeePackage> =>
  schoolReadRequest('rates_index', fields)

export const editPackage = (
  newPackage: Omit<CourseFeePackage, 'id'> & { status: 1; user_id?: string },
): Promise<ScriptReply<unknown>> => schoolRequest('rates_editRates', newPackage)
