/*
 * Answers queries about students, their orders, class hours and lessons, and stores changes to
 * their remarks and teachers. Attendance isn't stored with the student: findLessonsOfStudent
 * collects it from the signs of each planned lesson, and both the calendar and the class hours use
 * that result. The balance of hours is calculated from paid orders and attended lessons on each
 * request, so a changed attendance record affects it immediately. Name and avatar come from the
 * health file where it still exists.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isPresentStatus } from './schedule.ts'
import { rooms } from './school.samples.ts'
import type { Student } from './students.samples.ts'
import { toCourseReply } from './toCourseReply.ts'

interface Page {
  page?: number
  limit?: number
}

interface Query extends Page {
  user_id?: string
  b_user_id?: string
  assistant_id?: string
  teacher_id?: string
  name?: string
}

interface Named {
  id: string
  name?: string
}

/** Returns the planned lessons of a student. `signStatus` is replaced with the student's attendance. */
const findLessonsOfStudent = ({ courseSchedule }: Store, studentId: string) =>
  courseSchedule.rows.flatMap((lesson) => {
    // A lesson without an entry for the student yields an empty array, which flatMap drops.
    const sign = lesson.signs.find(({ student_id }) => student_id === studentId)
    return sign ? [{ ...lesson, signStatus: Number(sign.sign_status) }] : []
  })

/** Returns the student's bought, used and remaining class hours. Courses with unlimited lessons don't use up class hours. */
function classHoursOfStudent(store: Store, studentId: string) {
  // Orders with any other pay_status add no hours and give no unlimited access.
  const paid = filterAndSort(store.courseOrders.rows, { studentId }).filter(
    ({ pay_status }) => pay_status === 20,
  )
  // Orders that give unlimited lessons in their course.
  const passes = paid.filter(({ reduce_class_type }) => reduce_class_type === 2)
  // Keeps the lessons that use up hours: the student was present and has no unlimited order for
  // that course. An unlimited order for one course doesn't exempt lessons of another.
  const taken = findLessonsOfStudent(store, studentId).filter(
    ({ lesson_id, signStatus }) =>
      isPresentStatus(signStatus) && !passes.some(({ lessonId }) => lessonId === lesson_id),
  )
  const total_hours = sumAmounts(paid, ({ buy_hours }) => buy_hours)
  const consumer_hours = sumAmounts(taken, ({ cut_time }) => cut_time)
  // The remainder never goes below zero. With 10 hours bought and 3 used it is 7, and with 2
  // bought and 3 used it is 0 instead of -1.
  return { total_hours, consumer_hours, residue: Math.max(roundMoney(total_hours - consumer_hours), 0) }
}

/** Pads the month and the day to two digits, e.g. "2026-2-1" → "2026-02-01". */
const padDate = (text = '') =>
  text
    .split('-')
    .map((part) => part.padStart(2, '0'))
    .join('-')

export const studentEndpoints: EndpointGroup = (api, store) => {
  const { healthFiles, courseOrders, courses, students, teachers, users } = store

  /** Adds the current name, sex, age and avatar from the student's health file, if the file still exists. */
  function withHealthFileData(student: Student) {
    const file = healthFiles.rows.find(({ id }) => id === student.sn)
    // The stored name is used if the file is missing or has no name. Sex, age and avatar have no
    // such fallback and are undefined without a file.
    const { realName: name = student.name, sex, age, avatar: head_portrait } = file ?? {}
    return { ...student, name, sex, age, head_portrait }
  }

  api.script<Query>('education.student_managerStudentList', ({ fields }) => {
    const { b_user_id, assistant_id, teacher_id, user_id, name } = fields
    // If b_user_id is given but belongs to no teacher, own is undefined and no student passes the
    // last filter, rather than all of them.
    const own = teachers.rows.find((teacher) => teacher.b_user_id === b_user_id)
    // The health file data is added before filtering, so that a search by name uses the name that
    // is shown in the list.
    const found = filterAndSort(students.rows.filter(canAccess).map(withHealthFileData), {
      user_id,
      name,
      teacher_id,
      assistant_id,
    }).filter((student) => !b_user_id || student.teacher_id === own?.id)
    const { list, ...more } = paginateForScript(found, fields)
    // Called only for the students on the requested page, because each call goes through all
    // orders and planned lessons.
    const validTotalHours = (id: string) => classHoursOfStudent(store, id).residue
    return { list: list.map((one) => ({ ...one, validTotalHours: validTotalHours(one.id) })), ...more }
  })

  api.script<{ id: string; remark: string; image_remark: string }>(
    'education.student_editStudentInfo',
    ({ fields: { id, remark, image_remark } }) => void students.change({ id, remark, image_remark }),
  )

  // Only the first entry of each list decides the teacher and the assistant, while
  // assistantTeacherList keeps the whole second list. The teacher is looked up among teacher
  // records and the assistant among users, because the two fields hold different kinds of ids.
  api.script<{ student_id: string; teacher_id_list: Named[]; other_teacher_id: Named[] }>(
    'education.allocate_actionByTeacher',
    ({ fields: { student_id, teacher_id_list, other_teacher_id } }) =>
      void students.change({
        id: student_id,
        teacher_id: teachers.get(teacher_id_list[0]?.id).id,
        assistant_id: users.get(other_teacher_id[0]?.id).id,
        assistantTeacherList: other_teacher_id,
      }),
  )

  api.script<Page & { student_id: string; pay_status?: number }>(
    'education.order_getApiOrderList',
    ({ fields: { student_id, pay_status, ...page } }) => {
      const found = filterAndSort(courseOrders.rows, {
        studentId: student_id,
        pay_status,
        descs: 'create_time',
      })
      const { list, ...more } = paginateForScript(found, page)
      const orders = list.map((order) => {
        const course = toCourseReply(store, courses.get(order.lessonId))
        // Courses without if_more are held in person and get a fixed label instead of the one from
        // the course reply.
        const exh_type_txt = course.if_more ? course.exh_type_txt : '面授'
        return {
          ...order,
          order_sn: order.id,
          lesson_name: course.name,
          lessonInfo: { image_list: course.image_list, exh_type_txt },
        }
      })
      return { list: orders, ...more }
    },
  )

  api.script<{ student_id: string }>('education.hours_studentHoursHead', ({ fields }) =>
    classHoursOfStudent(store, fields.student_id),
  )

  api.script<{ student_id: string; bg_date: string; end_date: string }>(
    'education.schedule_appointList',
    ({ fields: { student_id, bg_date, end_date } }) => {
      // signStatus is this student's attendance here, not the status of the lesson.
      const days = findLessonsOfStudent(store, student_id).map(({ start_time, signStatus }) => ({
        date: start_time.slice(0, 10),
        is_course: 1,
        signStatus,
      }))
      // Without padding, the text "2026-2-1" would sort after "2026-12-01" and the range would be
      // wrong. Both border days are included.
      const list = days.filter(({ date }) => date >= padDate(bg_date) && date <= padDate(end_date))
      // If a day has several lessons, only the first one is returned.
      return {
        data: { list: list.filter(({ date }, at) => list.findIndex((one) => one.date === date) === at) },
      }
    },
  )

  // Returns all lessons of the day, unlike the calendar above, which reduces a day to one entry.
  api.script<{ student_id: string; day_date: string }>(
    'education.schedule_lessonByAppointDay',
    ({ fields: { student_id, day_date } }) => ({
      list: findLessonsOfStudent(store, student_id)
        .filter(({ start_time }) => start_time.startsWith(day_date))
        .map(({ id, lesson_id, teacher_id, room_id, signStatus, start_time, end_time }) => ({
          id,
          signStatus,
          lessonInfo: { name: courses.get(lesson_id).name },
          teacherInfo: { name: teachers.get(teacher_id).name },
          scheduleInfo: {
            day_date,
            start_time,
            end_time,
            room_name: rooms.find((room) => room.id === room_id)?.name,
          },
        })),
    }),
  )
}
