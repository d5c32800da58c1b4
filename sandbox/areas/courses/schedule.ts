import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { select } from '../../frame/rows.ts'
import { slots } from './schedule.samples.ts'
import { rooms } from './school.samples.ts'
import { dayOf, stateOf } from './timetable.ts'
import type { PlannedLesson } from './timetable.ts'
import { listed, studentView } from './views.ts'

interface Whose {
  user_id?: string
  teacher_id?: string
  assistant_id?: string
}

interface Plan {
  lesson_id: string
  teacher_id: string
  room_id: string
  start_date: string
  max_student: string
  appoint_student_list: string
  list: string
}

interface Hours {
  cut_time: string
  start_hours: string
  end_hours: string
}

const done = (word: string) => sendJson(scriptReply(0, word, null))

export const schedule: Part = (api, store) => {
  const { courseSchedule, lessons, students, teachers } = store

  function lessonsOf({ user_id: b_user_id, teacher_id: id, assistant_id }: Whose) {
    const ids = select(teachers.rows, { b_user_id, id, assistant_id }).map((teacher) => teacher.id)
    return courseSchedule.rows
      .filter(({ teacher_id }) => ids.includes(teacher_id))
      .sort((one, other) => one.start_time.localeCompare(other.start_time))
  }

  const view = (lesson: PlannedLesson) => ({
    id: lesson.id,
    start_time: lesson.start_time,
    end_time: lesson.end_time,
    lessonInfo: { name: lessons.get(lesson.lesson_id).name },
    roomInfo: { name: rooms.find(({ id }) => id === lesson.room_id)?.name },
    teacherInfo: { id: lesson.teacher_id, name: teachers.get(lesson.teacher_id).name },
    classInfo: lesson.class_name ? { name: lesson.class_name } : null,
    signStatus: stateOf(lesson),
  })

  /** Of several lessons of a day the first one that was not given counts. */
  api.script<Whose & { bg_date: string; end_date: string }>(
    'education.schedule_teacherScheduleList',
    ({ fields: { bg_date, end_date, ...whose } }) => {
      const days = new Map<string, number>()
      for (const lesson of lessonsOf(whose)) {
        const day = dayOf(lesson.start_time)
        if (day >= bg_date && day <= end_date && (days.get(day) ?? 1) === 1) days.set(day, stateOf(lesson))
      }
      return { list: [...days].map(([date, signStatus]) => ({ date, is_course: 1, signStatus })) }
    },
  )
  api.script<Whose & { date: string }>(
    'education.schedule_teacherLessonInfoByDate',
    ({ fields: { date, ...whose } }) => ({
      list: lessonsOf(whose)
        .filter(({ start_time }) => dayOf(start_time) === date)
        .map(view),
    }),
  )

  api.script<{ course_list_id: string }>('education.schedule_signListByCourseId', ({ fields }) => ({
    list: courseSchedule.get(fields.course_list_id).signs.map(({ student_id, sign_status }) => {
      const { name, head_portrait, user_id } = studentView(store, students.get(student_id))
      return { student_id, user_id, name, head_portrait, sign_status }
    }),
  }))
  api.script<{ course_schedule_id: string; list: { student_id: string; status: number }[] }>(
    'education.sign_teacherReplaceStudentSignIn',
    ({ fields: { course_schedule_id: id, list } }) => {
      const signs = courseSchedule.get(id).signs.map((sign) => {
        const said = list.find(({ student_id }) => student_id === sign.student_id)
        return said ? { ...sign, sign_status: Number(said.status) } : sign
      })
      courseSchedule.change({ id, signs })
      return done('考勤保存成功')
    },
  )

  /** Only the teacher himself, and once. */
  api.script<{ course_schedule_id: string; user_id: string }>(
    'education.sign_teacherSignIn',
    ({ fields: { course_schedule_id, user_id } }) => {
      const { teacher_id } = courseSchedule.get(course_schedule_id)
      if (teachers.get(teacher_id).b_user_id !== user_id) refuse('只有授课老师可以签到')
      courseSchedule.step(course_schedule_id, { signStatus: [0, 4] }, { signStatus: 1 }, '本次课程已经签到')
      return done('签到成功')
    },
  )

  api.script<{ name: string }>('education.config_find', ({ fields }) =>
    fields.name === 'schdedule_time' ? [{ name: fields.name, val: JSON.stringify(slots) }] : [],
  )
  api.script<{ page?: number; limit?: number; status?: number }>('education.team_getRoom', ({ fields }) =>
    listed(select(rooms, { status: fields.status }), fields),
  )

  api.script<Plan>('education.schedule_editCourseAction', ({ fields }) => {
    const [hours] = JSON.parse(fields.list) as Hours[]
    if (!hours?.start_hours || !hours.end_hours) refuse('请选择上课时段')
    const start_time = `${fields.start_date} ${hours.start_hours}:00`
    const end_time = `${fields.start_date} ${hours.end_hours}:00`
    const { id: lesson_id } = lessons.get(fields.lesson_id)
    const { id: teacher_id } = teachers.get(fields.teacher_id)
    const { id: student_id } = students.get(fields.appoint_student_list)
    const { id: room_id } = rooms.find(({ id }) => id === fields.room_id) ?? refuse('教室不存在')
    const atTheTime = courseSchedule.rows.filter(
      (lesson) => lesson.start_time < end_time && start_time < lesson.end_time,
    )
    if (atTheTime.some((lesson) => lesson.teacher_id === teacher_id)) refuse('老师在该时段已有课程')
    if (atTheTime.some((lesson) => lesson.room_id === room_id)) refuse('教室在该时段已被占用')
    courseSchedule.add({
      ...{ lesson_id, teacher_id, room_id, start_time, end_time, class_name: '' },
      cut_time: Number(hours.cut_time),
      max_student: Number(fields.max_student),
      signStatus: 0,
      signs: [{ student_id, sign_status: 0 }],
    })
  })
}
