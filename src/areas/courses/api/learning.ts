import { courseRequest } from '@/api/clients/packages'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { Course, CourseCategory } from '../records/course'
import type { DiscussionRow } from '../records/discussion'
import type { ListReply } from './courses'

/**
 * Sends a request to the endpoints for learners. If the back end refuses the request, the response has the code -1 and a message.
 * Other errors are thrown.
 */
export const learningRequest = <Data = unknown>(
  method: string,
  fields: object,
  options: { writes: boolean } = { writes: true },
): Promise<ScriptReply<Data>> =>
  courseRequest(`education.${method}`, { ...fields }, { httpMethod: 'POST', ...options })

export const learningReadRequest = <Data>(method: string, fields: object): Promise<ScriptReply<Data>> =>
  learningRequest(method, fields, { writes: false })

/** Loads the top-level course categories with their subcategories. */
export const phpCateGetLessonCateList = (): ListReply<CourseCategory> =>
  learningReadRequest('cate_getLessonCateList', { status: 1, parent_id: '' })

/** Loads single courses and series, but not offline courses. */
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
  /** 1: adds or removes the favourite, 2 and 3: record a visit (always sent together), 4: records a share. */
  type: 1 | 2 | 3 | 4
}

export const phpDiscussFavorite = (favoriteVisitOrShare: CourseInteraction): Promise<ScriptReply<unknown>> =>
  learningRequest('lesson_favorite', favoriteVisitOrShare)

/** Loads the comments on a course, or on a single lesson if `child_lesson_id` is given. */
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
  /** Id of the comment that the user replies to. Empty for a new comment. */
  parent_id: string
  image_url: ''
}) => learningRequest('discuss_userDiscussLesson', fields)

/** Enrols the user in courses. `lesson_list` is a JSON text. */
export const phpEducationOrderOrder = (fields: {
  buyer_id?: string
  student_id?: string
  lesson_list: string
  action: 1
}) => learningRequest('order_order', fields)
