import { isEmpty } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { courseCovers } from './course'
import type { Course } from './course'

/** A course in its form, with its covers one by one. A new one has no `id`. */
export type CourseDraft = Partial<Course> & { covers: string[] }

/** Some back ends have an id of 0 for what there is none of. */
const isMissingId = ([field, value]: [string, unknown]) => field.endsWith('_id') && String(value) === '0'

export const toCourseDraft = (stored: Partial<Course>): CourseDraft => ({
  ...Object.fromEntries(Object.entries(stored).filter((entry) => !isMissingId(entry))),
  covers: courseCovers(stored),
})

/** What no course goes without, in the order of the form. */
export const validateCourseBasics = ({ name, covers, cate_id, subject_id }: CourseDraft): FieldErrors => ({
  name: !name?.trim() && '请输入课程名称',
  covers: !covers.length && '请上传课程封面图',
  cate_id: isEmpty(cate_id) && '请选择课程分类',
  subject_id: isEmpty(subject_id) && '请选择学科',
})

type OptionalNumber = 'virtual_num' | 'commisson_base_amount' | 'free_time'
/** Numbers that the user may clear. */
export type ClearableNumbers = Pick<Course, OptionalNumber>

/** Empty ones are left out. The back end keeps what it isn't sent, so one that the user has cleared goes as 0. */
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

/** What every kind of course is saved with. Numbers go as they were typed. */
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
