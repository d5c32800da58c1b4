import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { canAccess, listed, select } from '../../frame/rows.ts'
import { changeGoods, examine } from './examining.ts'
import type { Lesson } from './lessons.samples.ts'
import { allCategories, categoryList, schools, subjects } from './school.samples.ts'
import { lessonView } from './views.ts'

interface Query {
  page?: number
  limit?: number
  b_user_id?: string
  [field: string]: unknown
}

/** The courses as whoever runs the school sees and changes them. */
export const courses: Part = (api, store) => {
  const { goods, courses, teachers } = store
  for (const course of courses.rows) if (course.status === -1) examine(store, course)

  const find = ({ b_user_id, ...query }: Query) => {
    const teacher = b_user_id && teachers.rows.find((one) => one.b_user_id === b_user_id)
    const found = select(courses.rows.filter(canAccess), query).filter(
      ({ teacher_id }) => !teacher || teacher_id === teacher.id,
    )
    return listed(
      [...found].reverse().map((course) => lessonView(store, course)),
      query,
    )
  }
  api.script<Query>('education.lesson_getManagerLessonList', ({ fields }) => find(fields))
  api.script<Query>('education.lesson_getManagerGoodsLessonList', ({ fields }) =>
    find({ ...fields, if_more: '0' }),
  )

  const known = Object.keys(courses.rows[0]!)
  const blank = Object.fromEntries(known.map((field) => [field, '']))
  api.script<Partial<Lesson>>('education.lesson_editLessonInfo', ({ fields }) => {
    const written = Object.fromEntries(Object.entries(fields).filter(([field]) => known.includes(field)))
    if (!written.name) refuse('请填写课程名称')
    const sold = goods.rows.find(({ id }) => id === written.merchant_id) ?? refuse('课程没有对应的商品')
    const { shopId } = sold
    examine(store, written.id ? courses.change(written) : courses.add({ ...blank, ...written, shopId }))
  })
  api.script<{ id: string; if_show: number }>('education.lesson_ifShow', ({ fields }) => {
    const if_show = Number(fields.if_show)
    const course = courses.step(fields.id, { status: 1 }, { if_show }, '课程还没有审核通过')
    changeGoods(store, course, { shelf: if_show === 1 ? 1 : 0 })
  })

  // Learners ask for a level, whoever runs the school for all of them, or for those that a teacher has courses in.
  api.script<{ parent_id?: string; teacher_id?: string }>(
    'education.cate_getLessonCateList',
    ({ fields }) => {
      const { parent_id, teacher_id } = fields
      if (parent_id !== undefined) return { list: categoryList }
      const used = select(courses.rows, { teacher_id, if_more: '0' }).map(({ cate_id }) => cate_id)
      return { list: teacher_id ? allCategories.filter(({ id }) => used.includes(id)) : allCategories }
    },
  )
  api.script('education.cate_getSubjectCateList', () => ({ list: subjects }))
  api.script('education.school_getSchoolList', () => ({ list: schools }))
}
