import { parseJsonWithLongIds } from '@/common/json'
import type { Voice } from '@/components/forms/VoiceRow.vue'
import type { Exercise, ExerciseOption, ExerciseType } from './exam'

interface AnswerKind {
  /** By one or by several of its options. */
  choice?: 'one' | 'several'
  hasText?: boolean
  files?: 'pictures' | 'videos' | 'voice'
}

/** How each kind of question is answered. */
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
    // Keys may be numbers; answers are texts.
    return Array.isArray(list) ? list.filter(Boolean).map((one) => ({ ...one, item: String(one.item) })) : []
  } catch {
    return []
  }
}

/** What has been entered for a question; each kind fills in its own part of it. */
interface ExamAnswerDraft {
  /** Keys of options. */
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

/** What is sent of it. */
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

/** What was sent once, for whoever looks at it again. */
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
