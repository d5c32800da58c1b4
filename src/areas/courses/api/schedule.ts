import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { DayMark, PlannedLesson, AttendanceRecord } from '../records/schedule'
import { schoolRequest, schoolReadRequest, createSchoolRequest } from './courses'
import type { ListReply } from './courses'

const timetableOptions = { admin: true, service: true }
export const timetableReadRequest = createSchoolRequest({ ...timetableOptions, writes: false })

/** Whose lessons: those of a teacher's account, of a teacher, or of all teachers whom an assistant sees to. */
export interface TeacherFilter {
  user_id?: string
  teacher_id?: string
  assistant_id?: string
}

export const getSchedule = (
  fields: TeacherFilter & { bg_date: string; end_date: string },
): ListReply<DayMark> => timetableReadRequest('schedule_teacherScheduleList', fields)

export const getDateSchedule = (fields: TeacherFilter & { date: string }): ListReply<PlannedLesson> =>
  timetableReadRequest('schedule_teacherLessonInfoByDate', fields)

export const getSignInfo = (fields: { course_list_id: string }): ListReply<AttendanceRecord> =>
  timetableReadRequest('schedule_signListByCourseId', fields)

export const signAllStudent = (fields: {
  user_id?: string
  course_schedule_id: string
  list: { student_user_id: string; student_id: string; status: Code | null | undefined }[]
}) => createSchoolRequest(timetableOptions)('sign_teacherReplaceStudentSignIn', fields)

/** The times of day at which lessons can be given. */
interface LessonTimesSetting {
  /** JSON text with pairs of times. */
  val?: string | null
}

export const scheduleSettingList = (fields: {
  name: 'schdedule_time'
}): Promise<ScriptReply<LessonTimesSetting[] | null>> => timetableReadRequest('config_find', fields)

export const getRoomList = (fields: {
  page: number
  limit: number
  status: 1
}): ListReply<{ id: string; name: string }> => schoolReadRequest('team_getRoom', fields)

export const scheduceLesson = (fields: {
  circulation: 0
  close_holiday: 1
  lesson_id: string
  max_student: string
  room_id: string
  start_date: string
  teacher_id: string
  user_id?: string
  appoint_student_list: string
  /** JSON text of the lesson's hours. */
  list: string
}) => schoolRequest('schedule_editCourseAction', fields)

/** Empty without a position. */
export const teacherSign = (fields: {
  course_schedule_id: string
  status: 1
  user_id?: string
  lat: number | ''
  lng: number | ''
}) => schoolRequest('sign_teacherSignIn', fields)
