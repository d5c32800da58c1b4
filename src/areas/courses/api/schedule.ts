import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { DayMark, PlannedLesson, AttendanceRecord } from '../records/schedule'
import { schoolRequest, schoolReadRequest, createSchoolRequest } from './courses'
import type { ListReply } from './courses'

const timetableOptions = { admin: true, service: true }
export const timetableReadRequest = createSchoolRequest({ ...timetableOptions, writes: false })

/**
 * Selects whose lessons are loaded. `user_id`: user id of a teacher, `teacher_id`: id of a teacher's record, `assistant_id`: user
 * id of an assistant, to load the lessons of all teachers with this assistant.
 */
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

/** Setting with the times of day at which lessons can be given. */
interface LessonTimesSetting {
  /** JSON text with start and end times, e.g. `[["09:00","10:30"]]`. */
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
  /** JSON text with the course's name and the lesson's start time, end time and class hours. */
  list: string
}) => schoolRequest('schedule_editCourseAction', fields)

/** Records that the teacher is present at a lesson. `lat` and `lng` are empty if the position is unknown. */
export const teacherSign = (fields: {
  course_schedule_id: string
  status: 1
  user_id?: string
  lat: number | ''
  lng: number | ''
}) => schoolRequest('sign_teacherSignIn', fields)
