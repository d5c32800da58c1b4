import type { Code } from '@/common/codes'
import type { DayMark, ScheduleEntry, SignRow } from '../records/schedule'
import { manage, readSchool, school } from './lessons'
import type { ListReply } from './lessons'

const timetable = { admin: true, service: true }
export const readTimetable = school({ ...timetable, writes: false })

/** Whose lessons: those of a teacher's account, of a teacher, or of all teachers whom an assistant sees to. */
export interface Whose {
  user_id?: string
  teacher_id?: string
  assistant_id?: string
}

export const getSchedule = (fields: Whose & { bg_date: string; end_date: string }): ListReply<DayMark> =>
  readTimetable('schedule_teacherScheduleList', fields)

export const getDateSchedule = (fields: Whose & { date: string }): ListReply<ScheduleEntry> =>
  readTimetable('schedule_teacherLessonInfoByDate', fields)

export const getSignInfo = (fields: { course_list_id: string }): ListReply<SignRow> =>
  readTimetable('schedule_signListByCourseId', fields)

export const signAllStudent = (fields: {
  user_id?: string
  course_schedule_id: string
  list: { student_user_id: string; student_id: string; status: Code | null | undefined }[]
}) => school(timetable)('sign_teacherReplaceStudentSignIn', fields)

/** Settings by their name; each value is JSON text. */
export const scheduleSettingList = (fields: { name: 'schdedule_time' }) =>
  readTimetable<{ val?: string | null }[] | null>('config_find', fields)

export const getRoomList = (fields: {
  page: number
  limit: number
  status: 1
}): ListReply<{ id: string; name: string }> => readSchool('team_getRoom', fields)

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
}) => manage('schedule_editCourseAction', fields)

/** Empty without a position. */
export const teacherSign = (fields: {
  course_schedule_id: string
  status: 1
  user_id?: string
  lat: number | ''
  lng: number | ''
}) => manage('sign_teacherSignIn', fields)
