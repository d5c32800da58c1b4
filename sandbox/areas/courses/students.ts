import type { Part } from '../../app.ts'
import { select } from '../../frame/rows.ts'
import { listed } from './views.ts'

interface Query {
  user_id?: string
  b_user_id?: string
  assistant_id?: string
  teacher_id?: string
  name?: string
  page?: number
  limit?: number
}

export const students: Part = (api, { healthFiles, students, teachers, users }) => {
  const isOf = (account: string | undefined, kind: string) =>
    users.rows.some(({ id, type }) => id === account && type === kind)

  /** A teacher and an assistant see their own, everybody else sees all. */
  api.script<Query>('education.student_managerStudentList', ({ fields }) => {
    const { b_user_id, assistant_id, teacher_id, user_id, name } = fields
    const own = isOf(b_user_id, '8') && teachers.rows.find((teacher) => teacher.b_user_id === b_user_id)
    const found = select(students.rows, {
      user_id,
      name,
      teacher_id,
      assistant_id: isOf(assistant_id, '10') ? assistant_id : '',
    }).filter((student) => !own || student.teacher_id === own.id)
    const list = found.map(({ hours, ...student }) => {
      const { sex, age, avatar } = healthFiles.get(student.sn)
      return { ...student, sex, age, head_portrait: avatar, validTotalHours: hours }
    })
    return listed(list, fields)
  })
}
