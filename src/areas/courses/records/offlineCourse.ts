import { isEmpty } from '@/common/codes'
import { basicsToSend, draftOf, missingBasics } from './courseDraft'
import type { CourseDraft } from './courseDraft'
import type { Lesson } from './lesson'

/** A course that is given at one school, or at any that the learner chooses. */
export type OfflineDraft = CourseDraft & { isOfSchool: boolean }

export const offlineDraftOf = (stored: Partial<Lesson>): OfflineDraft => {
  const draft = draftOf(stored)
  return { if_show: 1, ...draft, isOfSchool: !isEmpty(draft.school_id) }
}

/** In the order in which the user is told. */
export function missingOffline(draft: OfflineDraft) {
  const { subject_id, ...head } = missingBasics(draft)
  return {
    ...head,
    lesson_type: !draft.lesson_type && '请选择课程类型',
    usage_type: !draft.usage_type && '请选择上课方式',
    subject_id,
    school_id: draft.isOfSchool && isEmpty(draft.school_id) && '请选择所属校区',
    rates_id: isEmpty(draft.rates_id) && '请选择收费套餐',
  }
}

export const offlineToSend = (draft: OfflineDraft, before?: OfflineDraft): Partial<Lesson> => ({
  ...basicsToSend(draft, before),
  lesson_type: draft.lesson_type,
  usage_type: draft.usage_type,
  rates_id: draft.rates_id,
  if_show: draft.if_show,
  ...(draft.isOfSchool && { school_id: draft.school_id }),
})
