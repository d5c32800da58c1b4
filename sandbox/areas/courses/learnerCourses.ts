import type { EndpointGroup } from '../../api.ts'
import { filterAndSort, createTable } from '../../framework/createTable.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { timeText } from '../../framework/values.ts'
import { sampleDiscussion } from './discussion.samples.ts'
import { toCourseReply } from './toCourseReply.ts'

interface LearnerFields {
  lesson_id: string
  user_id: string
}

/**
 * Builds a response that only contains a code and a message. The learner pages only understand the codes 0 (success) and -1
 * (failure).
 */
const sendMessageReply = (code: 0 | -1, msg: string) => jsonResponse(scriptReply(code, msg, null))

export const learnerCourseEndpoints: EndpointGroup = (api, store) => {
  const { seriesLessons, courseOrders, courses } = store
  const discussion = createTable(sampleDiscussion(courses.rows, seriesLessons.rows))
  const favorites = new Set<string>()
  const favoriteKey = ({ lesson_id, user_id }: LearnerFields) => `${user_id} ${lesson_id}`
  const findPaidOrder = (lessonId: string, studentId: string) =>
    courseOrders.rows.find(
      (order) => order.lessonId === lessonId && order.studentId === studentId && order.pay_status === 20,
    )

  api.script<{ id: string }>('education.lesson_findApiLessonInfo', ({ fields: { id } }) => {
    const course = courses.rows.find((one) => one.id === id)
    if (!course) return sendMessageReply(-1, '课程不存在')
    const childLessonList = seriesLessons.rows.filter(({ master_lesson_id }) => master_lesson_id === id)
    return { data: { ...toCourseReply(store, course), childLessonList } }
  })
  api.script<{ id: string; user_id: string }>(
    'education.lesson_checkUserByLessonInfo',
    ({ fields: { id, user_id } }) => ({ orderInfo: findPaidOrder(id, user_id) ?? null }),
  )

  api.script<LearnerFields>('education.lesson_isFavorite', ({ fields }) => ({
    isFavorite: favorites.has(favoriteKey(fields)) ? 1 : -1,
  }))
  // Only type 1 (favorite) is supported. The other types are for statistics that the app doesn't read.
  api.script<LearnerFields & { type: number }>('education.lesson_favorite', ({ fields }) => {
    const mark = favoriteKey(fields)
    if (fields.type === 1 && !favorites.delete(mark)) favorites.add(mark)
    return null
  })

  api.script<{ lesson_id: string; child_lesson_id?: string; status: number }>(
    'education.discuss_getDiscussLessonList',
    ({ fields: { lesson_id, child_lesson_id = '', status } }) => ({
      list: filterAndSort(discussion.rows, { lesson_id, status }).filter(
        (comment) => comment.child_lesson_id === child_lesson_id,
      ),
    }),
  )
  api.script<LearnerFields & { child_lesson_id?: string; parent_id: string; content: string }>(
    'education.discuss_userDiscussLesson',
    ({ fields: { child_lesson_id = '', ...comment } }) => {
      if (!findPaidOrder(comment.lesson_id, comment.user_id)) return sendMessageReply(-1, '报名后才能评论')
      if (!comment.content.trim()) return sendMessageReply(-1, '评论内容不能为空')
      discussion.add({
        ...comment,
        child_lesson_id,
        created_at: timeText(),
        isReply: 0,
        replayName: '',
        status: 1,
      })
      return sendMessageReply(0, '评论成功')
    },
  )

  api.script<{ student_id: string; lesson_list: string }>('education.order_order', ({ fields }) => {
    for (const { lesson_id } of JSON.parse(fields.lesson_list) as LearnerFields[]) {
      if (Number(courses.get(lesson_id).price)) return sendMessageReply(-1, '该课程需要付费购买')
      if (findPaidOrder(lesson_id, fields.student_id)) return sendMessageReply(-1, '您已报名该课程')
      courseOrders.add({
        lessonId: lesson_id,
        studentId: fields.student_id,
        pay_status: 20,
        buy_hours: 0,
        reduce_class_type: 2,
        total_amount: 0,
      })
    }
    return sendMessageReply(0, '报名成功')
  })
}
