import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

/** Somebody who takes courses. */
export interface Student {
  id: string
  /** The health file that the record belongs to. */
  sn?: string | null
  name?: string | null
  /** 1 male; any other is female. */
  sex?: Code | null
  age?: Code | null
  head_portrait?: string | null
  /** Class hours that are left. */
  validTotalHours?: Code | null
  /** Where the assistants teach who look after the student. */
  assistantTeacherSchoolId?: Code | null
  assistantTeacherList?: { id?: string; name?: string }[] | null
  /** What was last noted, and the addresses of its pictures, joined by ",". */
  remark?: string | null
  image_remark?: string | null
}

/** A course that a student has booked. */
export interface CourseOrder {
  order_sn: string
  /** 11 unpaid, 20 completed, -1 cancelled. */
  pay_status: Code
  lesson_name?: string | null
  lessonInfo?: { image_list?: string | null; exh_type_txt?: string | null } | null
  buy_hours?: Code | null
  total_amount?: Code | null
}

export interface ClassHours {
  total_hours?: Code | null
  consumer_hours?: Code | null
  residue?: Code | null
}

export const sexText = ({ sex }: Pick<Student, 'sex'>): string => (is(sex, 1) ? '男' : '女')

/** What tells students of one name apart, as their list does. */
export const sexAgeAndNumberText = (student: Student): string =>
  [sexText(student), student.age, `编号:${student.sn ?? ''}`].filter((one) => !isEmpty(one)).join(' ')

/** A student above what is filled in about him. */
export const describeStudent = (student: Student): string =>
  joinWithCommas(student.name, sexAgeAndNumberText(student))

/** The difference of the years, as schools count ages; nothing without a birthday. */
export const ageByBirthYear = (birthday: string | null | undefined, now = new Date()): number | '' =>
  birthday ? now.getFullYear() - Number(birthday.split('-')[0]) : ''

/** What became of an order, by its `pay_status`; and who acts next. */
export const studentOrderStates: Record<number, { name: string; turn: 'theirs' | 'over' }> = {
  11: { name: '待支付', turn: 'theirs' },
  20: { name: '已完成', turn: 'over' },
  [-1]: { name: '已取消', turn: 'over' },
}

/** The tabs of a student's orders. */
export const studentOrderTabs = [
  { value: 0, label: '全部订单' },
  { value: 11, label: '待付款' },
  { value: 20, label: '已完成' },
  { value: -1, label: '已取消' },
] as const
export type OrderTab = (typeof studentOrderTabs)[number]['value']
