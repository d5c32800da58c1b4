import type { Code } from '@/common/codes'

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
