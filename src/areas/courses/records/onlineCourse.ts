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

/** Lists name the teacher in a record of his own. */
export const toOnlineCourseDraft = (stored: Partial<Course>): CourseDraft =>
  toCourseDraft({ ...stored, teacher_id: stored.teacherInfo?.id ?? stored.teacher_id })

/** What courses that are taken online cannot do without, in the order in which the user is told. */
export const validateOnlineCourse = (draft: CourseDraft): FieldErrors => ({
  ...validateCourseBasics(draft),
  teacher_id: isEmpty(draft.teacher_id) && '请选择课程老师',
  price: validateAmount(draft.price, '请输入课程销售价'),
  give_grade: isEmpty(draft.give_grade) && '请输入课程学分',
})

/** Whatever was changed, the platform looks at the course once more before learners see it. */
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

/** A single course brings its content with it. */
export const validateSingleCourse = (draft: CourseDraft): FieldErrors => ({
  ...validateOnlineCourse(draft),
  ...validateMedium(draft, courseMediumErrors),
})

export const toSingleCoursePayload = (draft: CourseDraft, numbersBefore?: ClearableNumbers) => ({
  ...toOnlineCoursePayload(draft, numbersBefore),
  ...toMediumContentPayload(draft),
  ...toOptionalNumbersPayload(draft, numbersBefore, 'free_time'),
})

/** The service as which the mall sells a course. */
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
