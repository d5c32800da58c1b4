import type { Code } from '@/common/codes'

export interface Exam {
  id: string
  name: string
  type: Code
  /** Time limit in seconds. */
  exam_time?: Code | null
  /** Number of allowed attempts. */
  max_num?: Code | null
  /** The attempt is submitted automatically if the user leaves the app more often than this. */
  auto_submit?: Code | null
  min_score?: Code | null
  score?: Code | null
  /** Credits that the user earns with the exam. */
  integral?: Code | null
  userJoinInfo?: {
    userJoinCount?: Code | null
    lastUnderway?: object | null
    lastFullInfo?: { score?: Code | null } | null
  } | null
}

/**
 * A new or resumed attempt at an exam. A resumed attempt has no `id` at first, because the id has to be requested from the back
 * end.
 */
export interface StartedExam extends Pick<Exam, 'auto_submit'> {
  exam_id: string
  id?: string
  /** End time of an attempt that was started on this phone, in epoch milliseconds by the phone's clock. */
  ends?: Code
}

export interface ExamAttempt {
  id: string
  exam_id: string
  created_at?: string | null
  full_time?: string | null
  score?: Code | null
  /** Percentage of correct answers. */
  right_ratio?: Code | null
  is_full_txt?: string | null
  is_correct_txt?: string | null
}

export interface ExamResult {
  score?: Code | null
  right_ratio?: Code | null
  /** Percentage of the other users who had a lower score. */
  other_user_contrast?: Code | null
  add_time?: string | null
  full_time?: string | null
}

/** 1: single choice, 2: multiple choice, 31: text, 32: text with pictures, 33: voice, 34: video. */
export type ExerciseType = 1 | 2 | 31 | 32 | 33 | 34

export interface ExerciseOption {
  /** Key of the option, e.g. "A". Answers consist of the keys of the selected options. */
  item: string
  msg: string
  is_right?: Code | null
}

export interface Exercise {
  exercises_id: string
  title: string
  type: ExerciseType
  type_txt?: string | null
  /** Options as JSON text. */
  option?: string | null
  exercises_image?: string | null

  /** Explanation of the correct answer. Missing until the question is answered. */
  error_analyze?: string | null
  user_answer?: string | null
  userExercises?: { file_answer_url?: string | null } | null
  /** 1: correct, -1: wrong. */
  is_right?: Code | null
}
