import type { Part } from '../../app.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { select, table } from '../../frame/rows.ts'
import { timeText } from '../../frame/values.ts'
import { sampleDiscussion } from './discussion.samples.ts'
import { lessonView } from './views.ts'

interface OfLesson {
  lesson_id: string
  user_id: string
}

/** Learners read only answers of these two codes; both have a word for them. */
const answer = (code: 0 | -1, msg: string) => sendJson(scriptReply(code, msg, null))

export const learning: Part = (api, store) => {
  const { childLessons, courseOrders, courses } = store
  const discussion = table(sampleDiscussion(courses.rows, childLessons.rows))
  const favorites = new Set<string>()
  const markOf = ({ lesson_id, user_id }: OfLesson) => `${user_id} ${lesson_id}`
  const orderOf = (lessonId: string, studentId: string) =>
    courseOrders.rows.find(
      (order) => order.lessonId === lessonId && order.studentId === studentId && order.pay_status === 20,
    )

  api.script<{ id: string }>('education.lesson_findApiLessonInfo', ({ fields: { id } }) => {
    const course = courses.rows.find((one) => one.id === id)
    if (!course) return answer(-1, '课程不存在')
    const childLessonList = childLessons.rows.filter(({ master_lesson_id }) => master_lesson_id === id)
    return { data: { ...lessonView(store, course), childLessonList } }
  })
  api.script<{ id: string; user_id: string }>(
    'education.lesson_checkUserByLessonInfo',
    ({ fields: { id, user_id } }) => ({ orderInfo: orderOf(id, user_id) ?? null }),
  )

  api.script<OfLesson>('education.lesson_isFavorite', ({ fields }) => ({
    isFavorite: favorites.has(markOf(fields)) ? 1 : -1,
  }))
  // The others of its types are for statistics that nobody reads here.
  api.script<OfLesson & { type: number }>('education.lesson_favorite', ({ fields }) => {
    const mark = markOf(fields)
    if (fields.type === 1 && !favorites.delete(mark)) favorites.add(mark)
    return null
  })

  api.script<{ lesson_id: string; child_lesson_id?: string; status: number }>(
    'education.discuss_getDiscussLessonList',
    ({ fields: { lesson_id, child_lesson_id = '', status } }) => ({
      list: select(discussion.rows, { lesson_id, status }).filter(
        (comment) => comment.child_lesson_id === child_lesson_id,
      ),
    }),
  )
  api.script<OfLesson & { child_lesson_id?: string; parent_id: string; content: string }>(
    'education.discuss_userDiscussLesson',
    ({ fields: { child_lesson_id = '', ...comment } }) => {
      if (!orderOf(comment.lesson_id, comment.user_id)) return answer(-1, '报名后才能评论')
      if (!comment.content.trim()) return answer(-1, '评论内容不能为空')
      discussion.add({
        ...comment,
        child_lesson_id,
        created_at: timeText(),
        isReply: 0,
        replayName: '',
        status: 1,
      })
      return answer(0, '评论成功')
    },
  )

  api.script<{ student_id: string; lesson_list: string }>('education.order_order', ({ fields }) => {
    for (const { lesson_id } of JSON.parse(fields.lesson_list) as OfLesson[]) {
      if (Number(courses.get(lesson_id).price)) return answer(-1, '该课程需要付费购买')
      if (orderOf(lesson_id, fields.student_id)) return answer(-1, '您已报名该课程')
      courseOrders.add({
        lessonId: lesson_id,
        studentId: fields.student_id,
        pay_status: 20,
        buy_hours: 0,
        reduce_class_type: 2,
        total_amount: 0,
      })
    }
    return answer(0, '报名成功')
  })
}
