import { phpRequest as coursePhpRequest } from '@/api/script/course'
import { phpRequest } from '@/api/script/service'

export interface TeacherRecord {
  info?: { image_url?: string; name?: string; phone?: string; c_user_code?: string }
  otherData?: {
    scheduleCount?: number
    yesDayScheduleCount?: number
    todayScheduleCount?: number
    weekWaitingScheduleCount?: number
    monWaitingScheduleCount?: number
    signStatus4Count?: number
    appraiseCount?: number
    appraiseGrade?: number
  }
}

export const getTeacherInfo = (fields: { b_user_id: string }) =>
  phpRequest<TeacherRecord>('education.teacher_findTeacherInfo', fields, 'POST', true)

/** The same record from the course service, which answers -1 with a word about it when the user is no teacher. */
export const phpFindTeacherInfo = (fields: { b_user_id: string }) =>
  coursePhpRequest<TeacherRecord | null>('education.teacher_findTeacherInfo', fields, { httpMethod: 'POST' })
