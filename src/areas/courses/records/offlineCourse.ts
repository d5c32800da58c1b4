import { isEmpty } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { Course } from './course'
import { toCourseBasicsPayload, toCourseDraft, validateCourseBasics } from './courseDraft'
import type { ClearableNumbers, CourseDraft } from './courseDraft'

/**
 * Form data of an offline course. `isOfSchool`: true if the course belongs to one school, false if learners can choose the
 * school.
 */
export type OfflineCourseDraft = CourseDraft & { isOfSchool: boolean }

export const toOfflineCourseDraft = (stored: Partial<Course>): OfflineCourseDraft => {
  const draft = toCourseDraft(stored)
  return { if_show: 1, ...draft, isOfSchool: !isEmpty(draft.school_id) }
}

/** Checks the required fields, in the order in which the errors are shown. */
export function validateOfflineCourse(draft: OfflineCourseDraft): FieldErrors {
  const { subject_id, ...head } = validateCourseBasics(draft)
  return {
    ...head,
    lesson_type: !draft.lesson_type && '请选择课程类型',
    usage_type: !draft.usage_type && '请选择上课方式',
    subject_id,
    school_id: draft.isOfSchool && isEmpty(draft.school_id) && '请选择所属校区',
    rates_id: isEmpty(draft.rates_id) && '请选择收费套餐',
  }
}

export const toOfflineCoursePayload = (
  draft: OfflineCourseDraft,
  numbersBefore?: ClearableNumbers,
): Partial<Course> => ({
  ...toCourseBasicsPayload(draft, numbersBefore),
  lesson_type: draft.lesson_type,
  usage_type: draft.usage_type,
  rates_id: draft.rates_id,
  if_show: draft.if_show,
  ...(draft.isOfSchool && { school_id: draft.school_id }),
})
