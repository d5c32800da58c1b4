/*
 * Lets managers list, edit and shelve courses, and supplies the categories, subjects and schools
 * to choose from. A saved course is submitted for review, and the platform's decision later sets
 * its status through callbacks. Only an approved course can be put on the shelf or taken off it,
 * and its goods in the mall follow.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { changeCourseGoodsIfAny, submitCourseForReview } from './courseReview.ts'
import type { Course } from './courses.samples.ts'
import { allCategories, categoryList, schools, subjects } from './school.samples.ts'
import { toCourseReply } from './toCourseReply.ts'

interface Query {
  page?: number
  limit?: number
  b_user_id?: string
  [field: string]: unknown
}

/** Registers the endpoints with which school managers list and change courses. */
export const courseManagementEndpoints: EndpointGroup = (api, store) => {
  const { goods, courses, teachers } = store
  // Sample courses can start as pending. They are filed here because the platform decides through
  // the callbacks that filing hands over.
  for (const course of courses.rows) if (course.status === -1) submitCourseForReview(store, course)

  const findCourses = ({ b_user_id, ...query }: Query) => {
    // Courses hold a `teacher_id` rather than a `b_user_id`, so the user is looked up among the
    // teachers and kept out of the field filters.
    const teacher = b_user_id && teachers.rows.find((one) => one.b_user_id === b_user_id)
    const found = filterAndSort(courses.rows.filter(canAccess), query).filter(
      ({ teacher_id }) => !teacher || teacher_id === teacher.id,
    )
    // Reversing comes before paging, so that page 1 begins with the last rows of the table.
    return paginateForScript(
      [...found].reverse().map((course) => toCourseReply(store, course)),
      query,
    )
  }
  api.script<Query>('education.lesson_getManagerLessonList', ({ fields }) => findCourses(fields))
  api.script<Query>('education.lesson_getManagerGoodsLessonList', ({ fields }) =>
    findCourses({ ...fields, if_more: '0' }),
  )

  // Needs at least one course when the endpoints are registered; with an empty table, Object.keys
  // would throw.
  const known = Object.keys(courses.rows[0]!)
  const blank = Object.fromEntries(known.map((field) => [field, '']))
  api.script<Partial<Course>>('education.lesson_editLessonInfo', ({ fields }) => {
    // Drops fields that a course doesn't have, so extra form fields don't end up in the table.
    const written = Object.fromEntries(Object.entries(fields).filter(([field]) => known.includes(field)))
    if (!written.name) refuse('请填写课程名称')
    const sold = goods.rows.find(({ id }) => id === written.merchant_id) ?? refuse('课程没有对应的商品')
    const { shopId } = sold
    // An id means an edit, which passes on just the fields that were sent. A new course starts
    // from `blank`, so omitted fields are empty text, and takes its shop from the goods.
    submitCourseForReview(
      store,
      written.id ? courses.change(written) : courses.add({ ...blank, ...written, shopId }),
    )
  })
  api.script<{ id: string; if_show: number }>('education.lesson_ifShow', ({ fields }) => {
    // Converted first because the comparison with 1 below is strict and text would fail it.
    const if_show = Number(fields.if_show)
    const course = courses.changeIf(fields.id, { status: 1 }, { if_show }, '课程还没有审核通过')
    changeCourseGoodsIfAny(store, course, { shelf: if_show === 1 ? 1 : 0 })
  })

  // Returns all categories as a flat list. With `parent_id`, returns them as a tree. With `teacher_id`, returns only the
  // categories of the teacher's offline courses.
  api.script<{ parent_id?: string; teacher_id?: string }>(
    'education.cate_getLessonCateList',
    ({ fields }) => {
      const { parent_id, teacher_id } = fields
      // An empty `parent_id` asks for the tree too. The value doesn't select a branch.
      if (parent_id !== undefined) return { list: categoryList }
      const used = filterAndSort(courses.rows, { teacher_id, if_more: '0' }).map(({ cate_id }) => cate_id)
      return { list: teacher_id ? allCategories.filter(({ id }) => used.includes(id)) : allCategories }
    },
  )
  api.script('education.cate_getSubjectCateList', () => ({ list: subjects }))
  api.script('education.school_getSchoolList', () => ({ list: schools }))
}
