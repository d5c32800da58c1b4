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

/**
 * Loads students. `user_id` is the student's consumer account. `b_user_id` is the user id of the teacher, `assistant_id` is the
 * user id of the assistant.
 */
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
 * Loads the latest record of a student. Returns null if the student is no longer assigned to the user. Searches by name first,
 * because a school can have thousands of students.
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
      // The user has at least one student, so a missing list means that the request failed.
      if (!data?.list && !name && page === 1) throw new ReplyError(messageIn(reply))
      // With `Infinity`, the search continues until the last page.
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

/** Assigns a teacher and an assistant to a student. */
export const dispathTeacher = (fields: {
  student_id: string
  school_id?: Student['assistantTeacherSchoolId']
  other_teacher_id: AssignedAssistant[]
  teacher_id_list: AssignedTeacher[]
}): Promise<ScriptReply<unknown>> => schoolRequest('allocate_actionByTeacher', fields)

/** Saves the note about a student. A student has only one note, so the old text is replaced. */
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

/** `user_id` is the id of the student's consumer account. */
interface StudentFields {
  student_id: string
  user_id?: string | null
}

export const getClassHour = (fields: StudentFields): Promise<ScriptReply<ClassHours | null>> =>
  studentReadRequest<ClassHours | null>('hours_studentHoursHead', fields)

/** Loads a student's lessons on one day, e.g. "2026-12-23". */
export const getAppointLesson = (fields: StudentFields & { day_date: string }): ListReply<StudentLesson> =>
  studentReadRequest('schedule_lessonByAppointDay', fields)

export const getAppointStudentSchedule = (
  fields: StudentFields & { bg_date: string; end_date: string },
): Promise<ScriptReply<{ data?: { list?: DayMark[] | null } | null } | null>> =>
  timetableReadRequest('schedule_appointList', fields)

/** Saves a student's health file. Students' files have their own endpoint. */
export const updateHealthFile = (data: HealthFile) =>
  restRequest({
    url: '/health-service/api/customerFile/modifyFile',
    method: 'POST',
    data,
  })
