import { restRequest } from '@/api/clients/rest'
import { findInPagedList } from '@/api/pagedLists'
import { messageIn, ReplyError } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import type { HealthFile } from '@/areas/health/records/healthFile'
import { currentUserFilter } from '../records/account'
import type { DayMark, StudentLesson } from '../records/schedule'
import type { ClassHours, CourseOrder, Student } from '../records/student'
import { schoolRequest, schoolReadRequest, createSchoolRequest } from './courses'
import type { ListReply } from './courses'
import { timetableReadRequest } from './schedule'

/** `user_id` is the consumer account of a student, `b_user_id` and `assistant_id` are accounts of this app. */
export const getStudents = (fields: {
  page?: number
  limit?: number
  b_user_id?: string
  assistant_id?: string
  teacher_id?: string
  lesson_id?: string
  user_id?: string
  name?: string
}): ListReply<Student> => schoolReadRequest('student_managerStudentList', fields)

/**
 * One of the user's students as he stands by now, if he still is one. A school has thousands: by his name he is found at once,
 * unless somebody has changed that.
 */
export async function findStudent({ id, name }: Student): Promise<Student | null> {
  const find = (name?: string) =>
    findInPagedList<Student>(id, async ({ current: page, size: limit }) => {
      const { data, ...reply } = await getStudents({
        ...currentUserFilter(),
        ...(name && { name }),
        page,
        limit,
      })
      // Whoever looks for one has some: no list at all is no answer.
      if (!data?.list && !name && page === 1) throw new ReplyError(messageIn(reply))
      // The service doesn't count them.
      return { ...reply, data: { records: data?.list ?? [], total: Infinity } }
    })
  return (name && (await find(name))) || (await find())
}

interface AssignedTeacher {
  id: string
  name?: string | null
}

interface AssignedAssistant {
  contact_id?: string | null
  id: string
  name?: string | null
}

/** Who teaches a student, and who looks after him. */
export const dispathTeacher = (fields: {
  student_id: string
  school_id?: Student['assistantTeacherSchoolId']
  other_teacher_id: AssignedAssistant[]
  teacher_id_list: AssignedTeacher[]
}): Promise<ScriptReply<unknown>> => schoolRequest('allocate_actionByTeacher', fields)

/** Takes the place of the last note. */
export const setStudentNotes = (
  fields: Pick<Student, 'id' | 'remark' | 'image_remark'>,
): Promise<ScriptReply<unknown>> => schoolRequest('student_editStudentInfo', fields)

const studentReadRequest = createSchoolRequest({ service: true, writes: false })

export const getClassesOrder = (fields: {
  student_id: string
  page: number
  limit: number
  pay_status?: number
}): ListReply<CourseOrder> => studentReadRequest('order_getApiOrderList', fields)

/** A student, with the consumer account of his health file. */
interface StudentFields {
  student_id: string
  user_id?: string | null
}

export const getClassHour = (fields: StudentFields): Promise<ScriptReply<ClassHours | null>> =>
  studentReadRequest<ClassHours | null>('hours_studentHoursHead', fields)

/** The lessons of a day, as in "2026-12-23". */
export const getAppointLesson = (fields: StudentFields & { day_date: string }): ListReply<StudentLesson> =>
  studentReadRequest('schedule_lessonByAppointDay', fields)

export const getAppointStudentSchedule = (
  fields: StudentFields & { bg_date: string; end_date: string },
): Promise<ScriptReply<{ data?: { list?: DayMark[] | null } | null } | null>> =>
  timetableReadRequest('schedule_appointList', fields)

/** The same for a student's file. */
export const updateHealthFile = (data: HealthFile) =>
  restRequest({
    url: '/health-service/api/customerFile/modifyFile',
    method: 'POST',
    data,
  })
