import type { Code } from '@/common/codes'
import type { Course } from './course'

type WorkStatus = 1 | -2 | -1

export const workStatusNames: Readonly<Record<WorkStatus, string>> = { 1: '上线', [-2]: '下线', [-1]: '冻结' }

export interface Teacher {
  id: string
  name?: string | null
  image_url?: string | null
  /** A `WorkStatus`. */
  work_status?: Code | null
  level_str?: string | null
  introduce?: string | null
  phone?: string | null
  /** The account with which the teacher uses this app. */
  b_user_id?: string | null
  /** The one as a consumer, and its code. */
  c_user_id?: string | null
  c_user_code?: string | null
  school_id?: Code | null
}

/** What narrows a page to one teacher leads back to those of all. */
export const allTeachersOption: Teacher = { id: '', c_user_id: '', name: '全部老师' }

/** What else a teacher tells about himself; each a text. */
export interface TeacherExtension {
  real_name?: string | null
  card_num?: string | null
  detail?: string | null
  /** The district's code; its first 2 digits are the province, its first 4 the city. */
  city_id?: Code | null
  city_name?: string | null
  graduate_school?: string | null
  placed_station?: string | null
  certification?: string | null
  honor?: string | null
  experience?: string | null
  adept_domain?: string | null
  service_object?: string | null
  adept_treat?: string | null
  consult_style?: string | null
}

export interface TeacherRecord {
  info?: Teacher | null
  extendInfo?: TeacherExtension | null
  recommendLessonList?: Course[] | null
  otherData?: {
    scheduleCount?: number
    yesDayScheduleCount?: number
    todayScheduleCount?: number
    weekWaitingScheduleCount?: number
    monWaitingScheduleCount?: number
    signStatus4Count?: number
    appraiseCount?: number
    appraiseGrade?: number
  } | null
}
