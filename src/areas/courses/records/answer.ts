import { parseJsonWithLongIds } from '@/common/json'
import type { Voice } from '@/components/forms/VoiceRow.vue'
import type { Exercise, ExerciseOption, ExerciseType } from './exam'

interface AnswerKind {
  /** Whether the user selects one or several options. Missing for questions without options. */
  choice?: 'one' | 'several'
  hasText?: boolean
  files?: 'pictures' | 'videos' | 'voice'
}

/** How the user answers each type of question. */
const answerKinds: Record<ExerciseType, AnswerKind> = {
  1: { choice: 'one' },
  2: { choice: 'several' },
  31: { hasText: true },
  32: { hasText: true, files: 'pictures' },
  33: { files: 'voice' },
  34: { files: 'videos' },
}
export const answerKind = ({ type }: Pick<Exercise, 'type'>): AnswerKind =>
  answerKinds[Number(type) as ExerciseType] ?? {}

export function parseOptions({ option }: Pick<Exercise, 'option'>): ExerciseOption[] {
  try {
    const list = parseJsonWithLongIds(option ?? '')
    // Option keys can be numbers, but answers contain the keys as text.
    return Array.isArray(list) ? list.filter(Boolean).map((one) => ({ ...one, item: String(one.item) })) : []
  } catch {
    return []
  }
}

/** The entered answer to an exam question. Each type of question uses only some of the fields. */
interface ExamAnswerDraft {
  /** Keys of the selected options. */
  chosen: string[]
  text: string
  pictures: string[]
  videos: string[]
  voice?: Voice
}

export const newExamAnswerDraft = (): ExamAnswerDraft => ({
  chosen: [],
  text: '',
  pictures: [],
  videos: [],
  voice: undefined,
})

export interface ExamAnswer {
  answer: string
  file_answer_url: string
}

/** Converts an entered answer into the fields that the back end expects. */
export function toExamAnswerPayload(
  exercise: Pick<Exercise, 'type' | 'option'>,
  draft: ExamAnswerDraft,
): ExamAnswer {
  const { choice, hasText, files } = answerKind(exercise)
  const { chosen, text, pictures, videos, voice } = draft
  const keys = parseOptions(exercise)
    .map(({ item }) => item)
    .filter((item) => chosen.includes(item))
  const addresses = { pictures, videos, voice: voice ? [voice.url] : [] }
  return {
    answer: choice ? keys.join() : hasText ? text : '',
    file_answer_url: files ? addresses[files].join() : '',
  }
}

const splitAtCommas = (text: string | null | undefined) => (text ?? '').split(',').filter(Boolean)

/** Converts a submitted answer back into form data, so that the answer can be displayed. */
export function toExamAnswerDraft(exercise: Exercise): ExamAnswerDraft {
  const { files, choice } = answerKind(exercise)
  const addresses = splitAtCommas(exercise.userExercises?.file_answer_url)
  const answer = exercise.user_answer ?? ''
  return {
    chosen: choice ? splitAtCommas(answer) : [],
    text: choice ? '' : answer,
    pictures: files === 'pictures' ? addresses : [],
    videos: files === 'videos' ? addresses : [],
    voice: files === 'voice' && addresses[0] ? { url: addresses[0], times: 0 } : undefined,
  }
}
