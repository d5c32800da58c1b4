import { isEmpty } from '@/common/codes'
import { durationText, parseDuration } from '@/common/durations'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import type { SeriesLesson, LessonMedium } from './course'
import { lessonMediumErrors, mediumContent, mediumType, validateMedium } from './medium'

/** A lesson of a series in its form. */
interface SeriesLessonDraft extends LessonMedium {
  /** A new one has none. */
  id?: string
  name: string
  /** The seconds that each video or sound lasts, by its address: several may be tried before one stays. */
  lengths: Record<string, number | undefined>
}

/** How the user's changes go into what a colleague has changed meanwhile. */
export const seriesLessonMergeRules: MergeRules = {
  together: [['exh_type', 'video_url', 'audio_url', 'zhibo_url', 'info']],
}

/** Texts and live broadcasts have no file that tells how long they last. */
const playableAddress = (medium: LessonMedium) =>
  [2, 3].includes(mediumType(medium)) ? mediumContent(medium) : ''

export const toSeriesLessonDraft = (lesson: Partial<SeriesLesson> = {}): SeriesLessonDraft => ({
  id: lesson.id,
  name: lesson.name ?? '',
  exh_type: mediumType(lesson),
  video_url: lesson.video_url ?? '',
  audio_url: lesson.audio_url ?? '',
  zhibo_url: lesson.zhibo_url ?? '',
  info: lesson.info ?? '',
  free_time: lesson.free_time ?? '',
  lengths: { [playableAddress(lesson)]: parseDuration(lesson.lesson_time) },
})

export const validateSeriesLesson = (draft: SeriesLessonDraft): FieldErrors => ({
  name: !draft.name.trim() && '请输入课程名称',
  ...validateMedium(draft, lessonMediumErrors),
})

/** The order of the lessons is that in which they were written. */
export const toSeriesLessonPayload = (
  { lengths, ...draft }: SeriesLessonDraft,
  master_lesson_id: string,
) => ({
  ...draft,
  master_lesson_id,
  status: 1 as const,
  sort_val: 1 as const,
  free_time: isEmpty(draft.free_time) ? 0 : draft.free_time,
  lesson_time: durationText(lengths[playableAddress(draft)] ?? 0),
})
