import type { Code } from '@/common/codes'
import type { Course } from './course'

type WorkStatus = 1 | -2 | -1

export const workStatusNames: Readonly<Record<WorkStatus, string>> = { 1: '上线', [-2]: '下线', [-1]: '冻结' }

export interface Teacher {
  id: string
  name?: string | null
  image_url?: string | null
  /** 1: online, -2: offline, -1: frozen. */
  work_status?: Code | null
  level_str?: string | null
  introduce?: string | null
  phone?: string | null
  /** User id of the teacher's account in this app. */
  b_user_id?: string | null
  /** Id of the teacher's consumer account. `c_user_code` is the code of this account. */
  c_user_id?: string | null
  c_user_code?: string | null
  school_id?: Code | null
}

/** First option of the teacher filters, which shows the data of all teachers. */
export const allTeachersOption: Teacher = { id: '', c_user_id: '', name: '全部老师' }

/** Additional information in a teacher's profile. */
export interface TeacherExtension {
  real_name?: string | null
  card_num?: string | null
  detail?: string | null
  /** Code of the district. The first 2 digits are the province, the first 4 the city. */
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
