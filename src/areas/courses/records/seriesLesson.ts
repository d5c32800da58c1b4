import { isEmpty } from '@/common/codes'
import { durationText, parseDuration } from '@/common/durations'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import type { SeriesLesson, LessonMedium } from './course'
import { lessonMediumErrors, mediumContent, mediumType, validateMedium } from './medium'

interface SeriesLessonDraft extends LessonMedium {
  /** Missing for a new lesson. */
  id?: string
  name: string
  /** Durations in seconds by file address. The user may upload several files before saving. */
  lengths: Record<string, number | undefined>
}

/**
 * Fields that belong together. If two users edit the lesson at the same time, all these fields are taken from the same version.
 */
export const seriesLessonMergeRules: MergeRules = {
  together: [['exh_type', 'video_url', 'audio_url', 'zhibo_url', 'info']],
}

/** Returns the address of the video or audio file. Articles and live streams don't have a file with a duration. */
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

/**
 * Converts form data into the fields that are saved. All lessons have the same `sort_val`, so they are listed in the order in
 * which they were created.
 */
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
