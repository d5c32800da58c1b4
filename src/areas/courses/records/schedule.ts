import type { Code, Switch } from '@/common/codes'

/** States of a day with lessons, as the calendar shows them. */
export const lessonStates = {
  wait: '待上课',
  complete: '已完成上课',
  late: '缺勤/违规',
}
export type LessonState = keyof typeof lessonStates

interface NamedRecord {
  name?: string | null
}

/** Information about the lessons on a calendar day. */
export interface DayMark {
  /** Date, e.g. "2026-12-23". */
  date: string
  /** Whether the day has a lesson. */
  is_course?: Switch
  signStatus?: Code | null
}

/** A planned lesson. Times look like "2026-12-23 09:00:00". */
export interface PlannedLesson {
  id: string
  start_time: string
  end_time: string
  lessonInfo?: NamedRecord | null
  roomInfo?: NamedRecord | null
  teacherInfo?: (NamedRecord & { id: string }) | null
  classInfo?: NamedRecord | null
  signStatus?: Code | null
}

/** A lesson of one student. `signStatus` is the student's attendance. */
export interface StudentLesson {
  id: string
  lessonInfo?: NamedRecord | null
  teacherInfo?: NamedRecord | null
  signStatus?: Code | null
  scheduleInfo?: {
    day_date?: string
    start_time?: string
    end_time?: string
    room_name?: string | null
  } | null
}

/** A student's attendance at a lesson. */
export interface AttendanceRecord {
  user_id: string
  student_id: string
  name?: string | null
  head_portrait?: string | null
  sign_status?: Code | null
}
