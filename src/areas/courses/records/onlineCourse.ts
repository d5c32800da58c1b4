import { validateAmount } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { Course } from './course'
import {
  toCourseBasicsPayload,
  toCourseDraft,
  validateCourseBasics,
  toOptionalNumbersPayload,
} from './courseDraft'
import type { ClearableNumbers, CourseDraft } from './courseDraft'
import { courseMediumErrors, mediumType, validateMedium, toMediumContentPayload } from './medium'

/** Converts a stored course into form data. Course lists return the teacher as a `teacherInfo` object. */
export const toOnlineCourseDraft = (stored: Partial<Course>): CourseDraft =>
  toCourseDraft({ ...stored, teacher_id: stored.teacherInfo?.id ?? stored.teacher_id })

/** Checks the required fields of an online course, in the order in which the errors are shown. */
export const validateOnlineCourse = (draft: CourseDraft): FieldErrors => ({
  ...validateCourseBasics(draft),
  teacher_id: isEmpty(draft.teacher_id) && '请选择课程老师',
  price: validateAmount(draft.price, '请输入课程销售价'),
  give_grade: isEmpty(draft.give_grade) && '请输入课程学分',
})

/** Returns the fields to save. The platform reviews a course after each change, so the course is taken off the shelf. */
export const toOnlineCoursePayload = (draft: CourseDraft, numbersBefore?: ClearableNumbers) => ({
  ...toCourseBasicsPayload(draft, numbersBefore),
  teacher_id: draft.teacher_id,
  price: draft.price,
  mark_price: draft.price,
  give_grade: draft.give_grade,
  exh_type: mediumType(draft),
  label_list: draft.label_list ?? [],
  status: -1 as const,
  if_show: -1 as const,
})

/** Checks the required fields of a single course. Unlike a series, a single course needs its own content. */
export const validateSingleOnlineCourse = (draft: CourseDraft): FieldErrors => ({
  ...validateOnlineCourse(draft),
  ...validateMedium(draft, courseMediumErrors),
})

export const toSingleCoursePayload = (draft: CourseDraft, numbersBefore?: ClearableNumbers) => ({
  ...toOnlineCoursePayload(draft, numbersBefore),
  ...toMediumContentPayload(draft),
  ...toOptionalNumbersPayload(draft, numbersBefore, 'free_time'),
})

/** Returns the goods record under which the mall sells the course. */
export const toCourseGoodsPayload = ({ name, covers, price, teacher_id }: CourseDraft) => ({
  id: '' as const,
  name: name!,
  goodsType: 2 as const,
  specType: 0 as const,
  skus: [{ salesPrice: price!, marketPrice: price!, enable: 1 }],
  picUrls: [...covers],
  teacherId: String(teacher_id),
})

export type CourseGoods = ReturnType<typeof toCourseGoodsPayload>
