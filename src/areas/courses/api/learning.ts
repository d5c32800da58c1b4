import { courseRequest } from '@/api/clients/packages'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { Course, CourseCategory } from '../records/course'
import type { DiscussionRow } from '../records/discussion'
import type { ListReply } from './courses'

/** For learners: answers are good ones, or -1 with a word about it. */
export const learningRequest = <Data = unknown>(
  method: string,
  fields: object,
  options: { writes: boolean } = { writes: true },
): Promise<ScriptReply<Data>> =>
  courseRequest(`education.${method}`, { ...fields }, { httpMethod: 'POST', ...options })

export const learningReadRequest = <Data>(method: string, fields: object): Promise<ScriptReply<Data>> =>
  learningRequest(method, fields, { writes: false })

/** The highest level, each with what stands below it. */
export const phpCateGetLessonCateList = (): ListReply<CourseCategory> =>
  learningReadRequest('cate_getLessonCateList', { status: 1, parent_id: '' })

/** Single courses and series. */
export const phpLessonGetApiLessonList = (fields: {
  cate_id: string
  page: number
  limit: number
  user_id?: string
}): ListReply<Course> => learningReadRequest('lesson_getApiLessonList', { ...fields, if_more: '' })

interface LearnerFields {
  user_id?: string
}

export const phpEducationLessonFindLessonInfo = (
  fields: LearnerFields & { id: string },
): Promise<ScriptReply<{ data?: Course | null } | null>> =>
  learningReadRequest('lesson_findApiLessonInfo', fields)

interface Enrolment {
  /** Missing if the learner has not enrolled. */
  orderInfo?: object | null
}

export const phpCheckUserByLessonInfo = (
  fields: LearnerFields & { id: string },
): Promise<ScriptReply<Enrolment | null>> => learningReadRequest('lesson_checkUserByLessonInfo', fields)

export const phpLessonIsFavorite = (
  fields: LearnerFields & { lesson_id: string },
): Promise<ScriptReply<{ isFavorite?: Code | null } | null>> =>
  learningReadRequest('lesson_isFavorite', fields)

interface CourseInteraction extends LearnerFields {
  lesson_id: string
  /** 1: switches the favourite on or off, 2 and 3: records a visit, 4: records that the course was shared. */
  type: 1 | 2 | 3 | 4
}

export const phpDiscussFavorite = (favoriteVisitOrShare: CourseInteraction): Promise<ScriptReply<unknown>> =>
  learningRequest('lesson_favorite', favoriteVisitOrShare)

/** `child_lesson_id` names a lesson of a series. */
export const phpDiscussLessonList = (fields: {
  lesson_id: string
  status: 1
  child_lesson_id?: string
}): ListReply<DiscussionRow> => learningReadRequest('discuss_getDiscussLessonList', fields)

export const phpOrderUserDiscussLesson = (fields: {
  lesson_id: string
  child_lesson_id?: string
  user_id?: string
  user_name?: string
  user_image?: string
  content: string
  /** The comment that is answered, if any. */
  parent_id: string
  image_url: ''
}) => learningRequest('discuss_userDiscussLesson', fields)

/** Enrols. `lesson_list` is JSON text. */
export const phpEducationOrderOrder = (fields: {
  buyer_id?: string
  student_id?: string
  lesson_list: string
  action: 1
}) => learningRequest('order_order', fields)
