import { isEmpty } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { courseCovers } from './course'
import type { Course } from './course'

/** Form data of a course, with the cover pictures as a list. A new course has no `id`. */
export type CourseDraft = Partial<Course> & { covers: string[] }

/** Whether a field contains the id 0, which some back ends send instead of leaving out a missing id. */
const isMissingId = ([field, value]: [string, unknown]) => field.endsWith('_id') && String(value) === '0'

export const toCourseDraft = (stored: Partial<Course>): CourseDraft => ({
  ...Object.fromEntries(Object.entries(stored).filter((entry) => !isMissingId(entry))),
  covers: courseCovers(stored),
})

/** Checks the fields that every course requires, in the order of the form. */
export const validateCourseBasics = ({ name, covers, cate_id, subject_id }: CourseDraft): FieldErrors => ({
  name: !name?.trim() && '请输入课程名称',
  covers: !covers.length && '请上传课程封面图',
  cate_id: isEmpty(cate_id) && '请选择课程分类',
  subject_id: isEmpty(subject_id) && '请选择学科',
})

type OptionalNumber = 'virtual_num' | 'commisson_base_amount' | 'free_time'
/** Numeric fields of a course that the user can leave empty. */
export type ClearableNumbers = Pick<Course, OptionalNumber>

/**
 * Returns the numeric fields that the user can leave empty. Fields that were always empty are left out. If the user has deleted a
 * number, 0 is sent, because the back end keeps the old value of a missing field.
 */
export const toOptionalNumbersPayload = (
  draft: ClearableNumbers,
  numbersBefore: ClearableNumbers | undefined,
  ...fields: OptionalNumber[]
): ClearableNumbers =>
  Object.fromEntries(
    fields
      .filter((field) => !isEmpty(draft[field]) || !isEmpty(numbersBefore?.[field]))
      .map((field) => [field, isEmpty(draft[field]) ? 0 : draft[field]]),
  )

/** Returns the fields that are saved for every kind of course. */
export function toCourseBasicsPayload(draft: CourseDraft, numbersBefore?: ClearableNumbers) {
  const { id, name, covers, cate_id, subject_id, general, sort_val, distri_rule_id } = draft
  return {
    ...(id && { id }),
    name,
    image_list: covers.join(','),
    cate_id,
    subject_id,
    general: general ?? '',
    sort_val: isEmpty(sort_val) ? 255 : sort_val,
    ...toOptionalNumbersPayload(draft, numbersBefore, 'virtual_num', 'commisson_base_amount'),
    ...(!isEmpty(distri_rule_id) && { distri_rule_id }),
  }
}
