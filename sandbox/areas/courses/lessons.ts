import type { Part } from '../../app.ts'
import { select } from '../../frame/rows.ts'
import { allCategories, categoryList, schools, subjects } from './school.samples.ts'
import { lessonView, listed } from './views.ts'

interface Query {
  page?: number
  limit?: number
  b_user_id?: string
  [field: string]: unknown
}

/** The courses as whoever runs the school sees and changes them. */
export const lessons: Part = (api, store) => {
  const { lessons, teachers } = store
  const find = ({ b_user_id, ...query }: Query) => {
    const teacher = b_user_id && teachers.rows.find((one) => one.b_user_id === b_user_id)
    const found = select(lessons.rows, query).filter(
      ({ teacher_id }) => !teacher || teacher_id === teacher.id,
    )
    return listed(
      [...found].reverse().map((lesson) => lessonView(store, lesson)),
      query,
    )
  }
  api.script<Query>('education.lesson_getManagerLessonList', ({ fields }) => find(fields))
  api.script<Query>('education.lesson_getManagerGoodsLessonList', ({ fields }) =>
    find({ ...fields, if_more: '0' }),
  )

  // Learners ask for a level, whoever runs the school for all of them, or for those that a teacher has courses in.
  api.script<{ parent_id?: string; teacher_id?: string }>(
    'education.cate_getLessonCateList',
    ({ fields }) => {
      const { parent_id, teacher_id } = fields
      if (parent_id !== undefined) return { list: categoryList }
      const used = select(lessons.rows, { teacher_id, if_more: '0' }).map(({ cate_id }) => cate_id)
      return { list: teacher_id ? allCategories.filter(({ id }) => used.includes(id)) : allCategories }
    },
  )
  api.script('education.cate_getSubjectCateList', () => ({ list: subjects }))
  api.script('education.school_getSchoolList', () => ({ list: schools }))
}
