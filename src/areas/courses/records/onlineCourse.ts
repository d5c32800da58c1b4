import { amountProblem } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import { basicsToSend, draftOf, missingBasics, numbersToSend } from './courseDraft'
import type { CourseDraft } from './courseDraft'
import type { Lesson } from './lesson'
import { courseWords, kindOf, missingMedium, ownField } from './medium'

/** Lists name the teacher in a record of his own. */
export const onlineDraft = (stored: Partial<Lesson>): CourseDraft =>
  draftOf({ ...stored, teacher_id: stored.teacherInfo?.id ?? stored.teacher_id })

/** What courses that are taken online cannot do without, in the order in which the user is told. */
export const missingOnline = (draft: CourseDraft) => ({
  ...missingBasics(draft),
  teacher_id: isEmpty(draft.teacher_id) && '请选择课程老师',
  price: amountProblem(draft.price, '请输入课程销售价'),
  give_grade: isEmpty(draft.give_grade) && '请输入课程学分',
})

/** Whatever was changed, the platform looks at the course once more before learners see it. */
export const onlineToSend = (draft: CourseDraft, before?: CourseDraft) => ({
  ...basicsToSend(draft, before),
  teacher_id: draft.teacher_id,
  price: draft.price,
  mark_price: draft.price,
  give_grade: draft.give_grade,
  exh_type: kindOf(draft),
  label_list: draft.label_list ?? [],
  status: -1 as const,
  if_show: -1 as const,
})

/** A single course brings its content with it. */
export const missingInSingle = (draft: CourseDraft) => ({
  ...missingOnline(draft),
  ...missingMedium(draft, courseWords),
})

export const singleToSend = (draft: CourseDraft, before?: CourseDraft) => ({
  ...onlineToSend(draft, before),
  ...ownField(draft),
  ...numbersToSend(draft, before, 'free_time'),
})

/** The service as which the mall sells a course. */
export const goodsOf = ({ name, covers, price, teacher_id }: CourseDraft) => ({
  id: '' as const,
  name: name!,
  goodsType: 2 as const,
  specType: 0 as const,
  skus: [{ salesPrice: price!, marketPrice: price!, enable: 1 }],
  picUrls: [...covers],
  teacherId: String(teacher_id),
})

export type CourseGoods = ReturnType<typeof goodsOf>
