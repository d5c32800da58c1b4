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
  /** 0: all exams, -1: not handed in yet, 1: handed in. */
  is_full: 0 | -1 | 1
  subject_id: string
}): ListReply<Exam> => learningReadRequest('exam_getApiExamListType10', fields)

/** Begins an attempt. */
export const joinExam = (fields: {
  user_id?: string
  exam_id: string
  user_name?: string
  user_phone?: string
}): Promise<ScriptReply<ExamAttempt | null>> => learningRequest('exam_createExamSn', fields)

interface AttemptFields {
  user_id?: string
  exam_id: string
  /** Unknown at first when an attempt is taken up again. */
  sn_id?: string
}

interface UnansweredExercises {
  list?: { exercises_id: string }[] | null
  sn_id?: string
  count?: Code
}

/** The questions that are still open. */
export const notPushExercisesList = (
  fields: AttemptFields,
): Promise<ScriptReply<UnansweredExercises | null>> =>
  learningReadRequest('exam_getExamSnNotPushExercisesList', fields)

/** One of them, and when the attempt ends, as in "2026-12-23 10:30:00". */
export const getExamExercisesList = (
  fields: AttemptFields & { type: Code; exercises_id: string },
): Promise<ScriptReply<{ list?: Exercise[] | null; end_time?: string | null } | null>> =>
  learningReadRequest('exam_getExamExercises', fields)

/** `file_answer_url` holds the addresses of files, joined by ",". */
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

/** What was answered: all of it with 0, with 1 only what is wrong. */
export const getUserExamExercisesList = (fields: {
  user_id?: string
  sn_id: string
  show_error: 0 | 1
}): ListReply<Exercise> =>
  learningReadRequest('examExercises_getUserExamExercisesList', { ...fields, page: 1, limit: 100 })

/** The attempts that somebody has made. */
export const getExamSnList = (fields: {
  page: number
  limit: number
  exam_id: string
  user_id?: string
}): Promise<ScriptReply<{ list?: ExamAttempt[] | null; pageCount?: Code } | null>> =>
  learningReadRequest('exam_getExamSnList', fields)
