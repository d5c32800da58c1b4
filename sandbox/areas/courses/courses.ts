import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { select } from '../../frame/rows.ts'
import { idsOf, spread } from '../../frame/values.ts'

const teachers = ['7', '8']

export const courses: Part = (api, { customers, healthFiles, users }) => {
  const studentId = idsOf('student')
  /** Every other person with a health file takes courses. */
  const students = healthFiles.rows
    .filter((_, place) => place % 2)
    .map((file) => ({
      id: studentId(),
      sn: file.id,
      user_id: file.userId,
      name: file.realName,
      phone: file.phone,
    }))
  api.script<{ user_id?: string }>('education.student_managerStudentList', ({ fields: { user_id } }) => {
    const list = select(students, { user_id })
    return { list, count: list.length }
  })

  api.script<{ b_user_id?: string }>('education.teacher_findTeacherInfo', ({ fields }) => {
    const user = users.rows.find(({ id }) => id === fields.b_user_id) ?? refuse('用户不存在')
    if (!teachers.includes(user.type)) return sendJson(scriptReply(-1, '您还不是教师', null))
    const place = users.rows.indexOf(user)
    return {
      info: {
        image_url: user.avatar,
        name: user.nickName,
        phone: user.phone,
        c_user_code: customers.rows.find(({ id }) => id === user.userId)?.userCode,
      },
      otherData: {
        scheduleCount: 120 + spread(place, 80),
        yesDayScheduleCount: spread(place, 6),
        todayScheduleCount: 1 + spread(place, 5),
        weekWaitingScheduleCount: 6 + spread(place, 9),
        monWaitingScheduleCount: 24 + spread(place, 20),
        signStatus4Count: spread(place, 4),
        appraiseCount: 30 + spread(place, 50),
        appraiseGrade: 4.8,
      },
    }
  })
}
