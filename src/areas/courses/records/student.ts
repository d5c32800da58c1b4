import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

export interface Student {
  id: string
  /** Id of the student's health file. */
  sn?: string | null
  name?: string | null
  /** 1: male, other values: female. */
  sex?: Code | null
  age?: Code | null
  head_portrait?: string | null
  /** Remaining class hours. */
  validTotalHours?: Code | null
  /** Id of the school whose assistants look after the student. */
  assistantTeacherSchoolId?: Code | null
  assistantTeacherList?: { id?: string; name?: string }[] | null
  /** Text of the last note. `image_remark` contains the addresses of its pictures, separated by commas. */
  remark?: string | null
  image_remark?: string | null
}

export interface CourseOrder {
  order_sn: string
  /** 11: unpaid, 20: completed, -1: cancelled. */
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

/** Returns sex, age and student number, which distinguish students with the same name. */
export const sexAgeAndNumberText = (student: Student): string =>
  [sexText(student), student.age, `编号:${student.sn ?? ''}`].filter((one) => !isEmpty(one)).join(' ')

/** Returns the student's name and details, shown at the top of sheets about the student. */
export const describeStudent = (student: Student): string =>
  joinWithCommas(student.name, sexAgeAndNumberText(student))

/** Returns the current year minus the year of birth, which is how schools count ages. Empty if the birthday is unknown. */
export const ageByBirthYear = (birthday: string | null | undefined, now = new Date()): number | '' =>
  birthday ? now.getFullYear() - Number(birthday.split('-')[0]) : ''

/** Order statuses by `pay_status`. `turn` says whether the student still has to act or the order is closed. */
export const studentOrderStates: Record<number, { name: string; turn: 'theirs' | 'over' }> = {
  11: { name: '待支付', turn: 'theirs' },
  20: { name: '已完成', turn: 'over' },
  [-1]: { name: '已取消', turn: 'over' },
}

export const studentOrderTabs = [
  { value: 0, label: '全部订单' },
  { value: 11, label: '待付款' },
  { value: 20, label: '已完成' },
  { value: -1, label: '已取消' },
] as const
export type OrderTab = (typeof studentOrderTabs)[number]['value']
