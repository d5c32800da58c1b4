/*
 * Plans lessons, records attendance and answers calendar queries, all on the rows of the course
 * schedule. Teacher queries go through findPlannedLessons, which picks the teachers first and then
 * their lessons. The calendar, the day list and the period counts build on its result. A lesson
 * has its own signStatus, while each entry in signs has a separate sign_status for one student.
 * Recording attendance can move the lesson's status from 0 to 1, and a teacher's own sign-in sets
 * it to 1 directly. Times are compared as text, which works because they start with the year and
 * are zero-padded.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { lessonTimes } from './schedule.samples.ts'
import type { PlannedLesson } from './schedule.samples.ts'
import { rooms } from './school.samples.ts'

interface TeacherFilter {
  /** User id of the teacher's app account. */
  user_id?: string
  /**
   * User id of the assistant, not the id of a teacher record.
   */
  assistant_id?: string
  /**
   * Id of the teacher record, which differs from the user id above.
   */
  teacher_id?: string
}

/**
 * One student's entry in an attendance request. The status may be a number or its text form, so it
 * is converted before it is compared or stored.
 */
interface AttendanceRecord {
  student_id: string
  status: number | string
}

/**
 * Request to put one student into a lesson. The values arrive as text, even the numbers:
 * max_student is converted with Number, and list is JSON that has to be parsed.
 */
interface Plan {
  user_id: string
  lesson_id: string
  teacher_id: string
  room_id: string
  start_date: string
  max_student: string
  appoint_student_list: string
  list: string
}

/** Whether a student attended the lesson. Students who came late or left early count as present. */
export const isPresentStatus = (attendanceStatus: number): boolean => [1, 3, 5].includes(attendanceStatus)

/** Whether a lesson overlaps with the given start and end time. */
const isOverlapping = (one: PlannedLesson, start: string, end: string) =>
  one.start_time < end && start < one.end_time

/**
 * Combines the statuses of a day's lessons. 0: at least one lesson is still to come, 4: at least one lesson was missed, 1: all
 * lessons were held.
 */
const dayStatus = (lessons: PlannedLesson[]) =>
  [0, 4].find((status) => lessons.some(({ signStatus }) => signStatus === status)) ?? 1

/**
 * Returns the lessons of the teachers who match all given criteria, sorted by start time. A
 * missing or empty criterion doesn't restrict the result, so an empty filter selects every
 * teacher. If no teacher matches, the result is empty.
 */
function findPlannedLessons({ courseSchedule, teachers }: Store, { user_id, ...whose }: TeacherFilter) {
  const own = teachers.rows.filter(
    ({ id, b_user_id, assistant_id }) =>
      (!user_id || b_user_id === user_id) &&
      (!whose.assistant_id || assistant_id === whose.assistant_id) &&
      (!whose.teacher_id || id === whose.teacher_id),
  )
  return filterAndSort(courseSchedule.rows.filter(canAccess), { ascs: 'start_time' }).filter(
    ({ teacher_id }) => own.some(({ id }) => id === teacher_id),
  )
}

const DAY = 24 * 60 * 60 * 1000

/** Counts a teacher's held, upcoming and missed lessons by period. Weeks begin on Monday. */
export function countTeacherLessonsByPeriod(store: Store, teacher_id: string): Record<string, number> {
  const planned = findPlannedLessons(store, { teacher_id })
  // The start is inclusive and the end exclusive. A lesson at "2026-03-04 09:00:00" sorts after
  // "2026-03-04" and before "2026-03-05", so it counts for March 4 only. The defaults include
  // every date, because '' sorts before and '9' after any year that starts with 2.
  const count = (status: number, from = '', to = '9') =>
    planned.filter((one) => one.signStatus === status && one.start_time >= from && one.start_time < to).length
  const now = new Date()
  const day = (later: number) => timeText(now.getTime() + later * DAY).slice(0, 10)
  // The Date constructor carries a month beyond December over into the next year, so month(1) also
  // works in December.
  const month = (later: number) =>
    timeText(new Date(now.getFullYear(), now.getMonth() + later, 1)).slice(0, 10)
  // Offset in days from today back to Monday. getDay returns 0 for Sunday, which gives -6.
  // Wednesday is 3 and gives -2, so the week runs from day(-2) up to but not including day(5).
  const monday = -((now.getDay() + 6) % 7)
  return {
    scheduleCount: count(1),
    yesDayScheduleCount: count(1, day(-1), day(0)),
    todayScheduleCount: count(0, day(0), day(1)),
    weekWaitingScheduleCount: count(0, day(monday), day(monday + 7)),
    monWaitingScheduleCount: count(0, month(0), month(1)),
    signStatus4Count: count(4),
  }
}

export const lessonScheduleEndpoints: EndpointGroup = (api, store) => {
  const { courseSchedule, healthFiles, courses, students, teachers, users } = store

  api.script<TeacherFilter & { bg_date: string; end_date: string }>(
    'education.schedule_teacherScheduleList',
    ({ fields: { bg_date, end_date, ...whose } }) => {
      const planned = findPlannedLessons(store, whose)
      // A set keeps the order in which values were added, so the days stay in the order of the
      // sorted lessons and each appears once.
      const days = new Set(planned.map(({ start_time }) => start_time.slice(0, 10)))
      // Both border days are included. The text comparison relies on zero-padded dates such as
      // "2026-02-01".
      const asked = [...days].filter((date) => date >= bg_date && date <= end_date)
      // Looks at all of the teacher's lessons on that day, so a day with one held and one upcoming
      // lesson gets 0.
      const statusOf = (date: string) =>
        dayStatus(planned.filter(({ start_time }) => start_time.startsWith(date)))
      return { list: asked.map((date) => ({ date, is_course: 1, signStatus: statusOf(date) })) }
    },
  )

  api.script<TeacherFilter & { date: string }>(
    'education.schedule_teacherLessonInfoByDate',
    ({ fields: { date, ...whose } }) => {
      const found = findPlannedLessons(store, whose).filter(({ start_time }) => start_time.startsWith(date))
      // Takes the lesson apart so that the reply has nested objects with names instead of ids. The
      // remaining fields, such as signs, aren't sent.
      const list = found.map(({ id, start_time, end_time, signStatus, ...lesson }) => {
        const teacher = teachers.get(lesson.teacher_id)
        return {
          ...{ id, start_time, end_time, signStatus },
          lessonInfo: { name: courses.get(lesson.lesson_id).name },
          roomInfo: { name: rooms.find((room) => room.id === lesson.room_id)?.name },
          teacherInfo: { id: teacher.id, name: teacher.name },
          classInfo: lesson.class_name ? { name: lesson.class_name } : null,
        }
      })
      return { list }
    },
  )

  api.script<{ course_list_id: string }>('education.schedule_signListByCourseId', ({ fields }) => {
    const { signs } = courseSchedule.get(fields.course_list_id)
    const list = signs.map((sign) => {
      const { user_id, name, sn } = students.get(sign.student_id)
      // A student's sn is the id of a health file. If the file is gone, the name stored with the
      // student is used and head_portrait stays undefined.
      const file = healthFiles.rows.find(({ id }) => id === sn)
      return { ...sign, user_id, name: file?.realName ?? name, head_portrait: file?.avatar }
    })
    return { list }
  })

  const checkUser = (account: unknown) => users.rows.some(({ id }) => id === account) || refuse('用户不存在')

  api.script<{ user_id: string; course_schedule_id: string; list: AttendanceRecord[] }>(
    'education.sign_teacherReplaceStudentSignIn',
    ({ fields: { user_id, course_schedule_id, list } }) => {
      checkUser(user_id)
      const lesson = courseSchedule.get(course_schedule_id)
      // Returns undefined for a student who isn't in the request, and that student then keeps the
      // recorded status. Entries for students who aren't in the lesson have no effect.
      const statusOf = (student: string) => list.find(({ student_id }) => student_id === student)?.status
      // Checks the whole list before anything is stored, so one wrong status rejects the complete
      // request. String() lets both 3 and "3" pass.
      if (list.some(({ status }) => !['0', '1', '2', '3', '4', '5'].includes(String(status))))
        refuse('考勤状态有误')
      const signs = lesson.signs.map((sign) => ({
        ...sign,
        sign_status: Number(statusOf(sign.student_id) ?? sign.sign_status),
      }))
      // If students were present, the lesson counts as held even if the teacher forgot to sign in.
      const signStatus =
        lesson.signStatus || Number(signs.some(({ sign_status }) => isPresentStatus(sign_status)))
      // For a lesson with status 0, student statuses 2 and 3 give 1, because 3 counts as present.
      // Statuses 2 and 4 leave it at 0.
      courseSchedule.change({ id: lesson.id, signs, signStatus })
    },
  )

  // The name is compared literally, so its spelling has to match what the client sends. Any other
  // name gets an empty list. The times are sent as JSON text inside val.
  api.script<{ name: string }>('education.config_find', ({ fields: { name } }) =>
    name === 'schdedule_time' ? [{ name, val: JSON.stringify(lessonTimes) }] : [],
  )

  api.script('education.team_getRoom', ({ fields }) =>
    paginateForScript(filterAndSort(rooms, fields), fields),
  )

  api.script<Plan>('education.schedule_editCourseAction', ({ fields }) => {
    const { user_id, lesson_id, teacher_id, room_id, start_date, max_student, appoint_student_list } = fields
    checkUser(user_id)
    // Only the first time slot is used. An empty array leaves hours undefined, which leads to the
    // refusal on the next line.
    const [hours] = JSON.parse(fields.list) as { cut_time: string; start_hours: string; end_hours: string }[]
    const { cut_time, start_hours, end_hours } = hours ?? refuse('请选择上课时段')
    // The negated comparison also refuses text that isn't a number, because NaN > 0 is false. The
    // simpler check <= 0 would let NaN through.
    if (!(Number(cut_time) > 0)) refuse('授课课时有误')
    if (!(Number(max_student) > 0)) refuse('建议人数有误')
    if (!rooms.some(({ id }) => id === room_id)) refuse('教室不存在')
    const start_time = `${start_date} ${start_hours}:00`
    const end_time = `${start_date} ${end_hours}:00`
    // Lessons that merely touch don't overlap. A lesson from 09:00 to 10:30 isn't beside one that
    // starts at 10:30, because the new start must be before the existing end.
    const beside = courseSchedule.rows.filter((one) => isOverlapping(one, start_time, end_time))
    // Despite its name, appoint_student_list is used as the id of a single student.
    const student = { student_id: students.get(appoint_student_list).id, sign_status: 0 }
    // Each request adds one student. If the lesson already exists, the student is added to the existing lesson.
    const [planned] = filterAndSort(beside, { lesson_id, teacher_id, room_id, start_time, end_time })
    const expects = ({ signs }: PlannedLesson) => signs.some((one) => one.student_id === student.student_id)
    // The matching lesson is left out here because a student who is already in it gets a different
    // refusal below.
    if (beside.some((one) => one !== planned && expects(one))) refuse('该学员在此时段已有其他课程')
    if (planned) {
      const { id, signs } = planned
      if (expects(planned)) refuse('该学员已在此课程中')
      // The class hours are stored once per lesson and apply to all its students, so a new student
      // can't join with a different number.
      if (planned.cut_time !== Number(cut_time)) refuse(`该课程每人扣${planned.cut_time}课时`)
      // The limit comes from this request, not from the stored lesson, and replaces the stored one
      // on success. With 12 students, a request with 12 is refused, while 13 adds the student and
      // stores 13.
      if (signs.length >= Number(max_student)) refuse('该课程人数已满')
      return void courseSchedule.change({ id, max_student: Number(max_student), signs: [...signs, student] })
    }
    // This point is reached only if no lesson matches exactly. Any overlapping lesson of the same
    // teacher is therefore a conflict, even the same course in another room.
    if (beside.some((one) => one.teacher_id === teacher_id)) refuse('该老师在此时段已有课程')
    if (beside.some((one) => one.room_id === room_id)) refuse('该教室在此时段已被占用')
    // The new lesson takes over the shop id of its course.
    const { id, shopId } = courses.get(lesson_id)
    courseSchedule.add({
      ...{ lesson_id: id, shopId },
      teacher_id: teachers.get(teacher_id).id,
      ...{ room_id, start_time, end_time },
      class_name: '',
      cut_time: Number(cut_time),
      max_student: Number(max_student),
      signStatus: 0,
      signs: [student],
    })
  })

  api.script<{ user_id: string; course_schedule_id: string }>(
    'education.sign_teacherSignIn',
    ({ fields: { user_id, course_schedule_id } }) => {
      const { id, teacher_id } = courseSchedule.get(course_schedule_id)
      // Compares user ids: the lesson refers to a teacher record, whose b_user_id is the account
      // that may sign in.
      if (teachers.get(teacher_id).b_user_id !== user_id) refuse('只能为自己的课程签到')
      courseSchedule.change({ id, signStatus: 1 })
    },
  )
}
