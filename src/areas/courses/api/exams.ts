import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { CourseSubject } from '../records/course'
import type { Exam, ExamResult, ExamAttempt, Exercise } from '../records/exam'
import type { ListReply } from './courses'
import { learningRequest, learningReadRequest } from './learning'

export const getSubjectCateList = (): ListReply<CourseSubject> =>
  learningReadRequest('cate_getSubjectCateList', { page: 1 })

export const getApiExamListType10 = (fields: {
  user_id?: string
  /** 0: all exams, -1: not submitted, 1: submitted. */
  is_full: 0 | -1 | 1
  subject_id: string
}): ListReply<Exam> => learningReadRequest('exam_getApiExamListType10', fields)

/** Starts an attempt at an exam. */
export const joinExam = (fields: {
  user_id?: string
  exam_id: string
  user_name?: string
  user_phone?: string
}): Promise<ScriptReply<ExamAttempt | null>> => learningRequest('exam_createExamSn', fields)

interface AttemptFields {
  user_id?: string
  exam_id: string
  /** Id of the attempt. When the user resumes an attempt, the app doesn't know the id until the back end returns it. */
  sn_id?: string
}

interface UnansweredExercises {
  list?: { exercises_id: string }[] | null
  sn_id?: string
  count?: Code
}

/** Loads the ids of the questions that the user hasn't answered yet. */
export const notPushExercisesList = (
  fields: AttemptFields,
): Promise<ScriptReply<UnansweredExercises | null>> =>
  learningReadRequest('exam_getExamSnNotPushExercisesList', fields)

/** Loads a question and the end time of the attempt, e.g. "2026-12-23 10:30:00". */
export const getExamExercisesList = (
  fields: AttemptFields & { type: Code; exercises_id: string },
): Promise<ScriptReply<{ list?: Exercise[] | null; end_time?: string | null } | null>> =>
  learningReadRequest('exam_getExamExercises', fields)

/** Sends the answer to a question. `file_answer_url` contains file addresses, separated by commas. */
export const pushAnswer = (fields: {
  user_id?: string
  answer: string
  file_answer_url: string
  sn_id: string
  exercises_id: string
}): Promise<ScriptReply<unknown>> => learningRequest('exam_pushAnswer', fields)

export const submitExamSn = (fields: AttemptFields): Promise<ScriptReply<unknown>> =>
  learningRequest('exam_submitExamSn', fields)

export const findUserExamExercisesInfo = (fields: {
  user_id?: string
  sn_id: string
}): Promise<ScriptReply<ExamResult | null>> =>
  learningReadRequest('examExercises_findUserExamExercisesInfo', { ...fields, query_contrast: 1 })

/** Loads the answered questions. With `show_error` 1, only the wrong answers. */
export const getUserExamExercisesList = (fields: {
  user_id?: string
  sn_id: string
  show_error: 0 | 1
}): ListReply<Exercise> =>
  learningReadRequest('examExercises_getUserExamExercisesList', { ...fields, page: 1, limit: 100 })

/** Loads the user's attempts at an exam. */
export const getExamSnList = (fields: {
  page: number
  limit: number
  exam_id: string
  user_id?: string
}): Promise<ScriptReply<{ list?: ExamAttempt[] | null; pageCount?: Code } | null>> =>
  learningReadRequest('exam_getExamSnList', fields)
