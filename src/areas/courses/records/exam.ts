import type { Code } from '@/common/codes'

export interface Exam {
  id: string
  name: string
  type: Code
  /** Seconds. */
  exam_time?: Code | null
  /** Attempts that one has. */
  max_num?: Code | null
  /** How often one may leave the app during an attempt. */
  auto_submit?: Code | null
  min_score?: Code | null
  score?: Code | null
  /** Credits that one earns. */
  integral?: Code | null
  userJoinInfo?: {
    userJoinCount?: Code | null
    lastUnderway?: object | null
    lastFullInfo?: { score?: Code | null } | null
  } | null
}

/** An attempt that begins, or is taken up again: then its id is still to be asked for. */
export interface StartedExam extends Pick<Exam, 'auto_submit'> {
  exam_id: string
  id?: string
  /** When the time of one that has begun on this phone is up, by the phone's clock. */
  ends?: Code
}

/** An attempt of somebody at an examination. */
export interface ExamAttempt {
  id: string
  exam_id: string
  created_at?: string | null
  full_time?: string | null
  score?: Code | null
  /** Per cent. */
  right_ratio?: Code | null
  is_full_txt?: string | null
  is_correct_txt?: string | null
}

/** What came of an attempt. */
export interface ExamResult {
  score?: Code | null
  right_ratio?: Code | null
  /** Per cent of the others who did worse. */
  other_user_contrast?: Code | null
  add_time?: string | null
  full_time?: string | null
}

/** 1 one choice, 2 several, 31 text, 32 text with pictures, 33 voice, 34 video. */
export type ExerciseType = 1 | 2 | 31 | 32 | 33 | 34

export interface ExerciseOption {
  /** Its key, such as "A"; answers are made of them. */
  item: string
  msg: string
  is_right?: Code | null
}

export interface Exercise {
  exercises_id: string
  title: string
  type: ExerciseType
  type_txt?: string | null
  /** JSON text of the options. */
  option?: string | null
  exercises_image?: string | null

  /** Once it is answered. */
  error_analyze?: string | null
  user_answer?: string | null
  userExercises?: { file_answer_url?: string | null } | null
  /** 1 right, -1 wrong. */
  is_right?: Code | null
}
