import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginateForScript } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { submitCourseForReview } from './courseReview.ts'
import { lowestPackagePrice } from './courses.samples.ts'
import type { Course } from './courses.samples.ts'
import { allCategories, schools, subjects } from './school.samples.ts'

interface Spec {
  menu_name_child: string
  price: number | string
  class_hours: number | string
  reduce_class_type: number | string
}

interface Rates {
  menu_name: string
  take_type: number
  status: number
  list: Spec[]
}

const isValidAmount = (value: unknown) => value !== '' && Number(value) >= 0

export const feePackageAndOfflineCourseEndpoints: EndpointGroup = (api, store) => {
  const { feePackages, courses, teachers, users } = store
  api.script('education.rates_index', ({ fields }) =>
    paginateForScript(feePackages.rows.filter(canAccess).reverse(), fields),
  )

  api.script<Partial<Rates> & { user_id?: string }>('education.rates_editRates', ({ fields }) => {
    const { menu_name, take_type, status, list, user_id } = fields
    const { shopId } = users.rows.find(({ id }) => id === user_id) ?? refuse('用户不存在')
    if (!menu_name || !list?.length || ![1, 2, 3].includes(Number(take_type))) refuse('套餐信息不完整')
    const specs = list!.map((spec) => {
      const { menu_name_child, price, class_hours, reduce_class_type } = spec
      if (!menu_name_child || ![1, 2].includes(Number(reduce_class_type))) refuse('套餐规格不完整')
      if (!isValidAmount(price) || !isValidAmount(class_hours)) refuse('套餐规格的金额或课时数有误')
      return {
        menu_name_child,
        price: Number(price),
        class_hours: Number(class_hours),
        reduce_class_type: Number(reduce_class_type),
      }
    })
    feePackages.add({ menu_name, take_type: Number(take_type), status, list: specs, shopId })
  })

  const schoolIdOfTeacher = (account: unknown) =>
    teachers.rows.find(({ b_user_id }) => b_user_id === account)?.school_id
  const isKnown = (rows: readonly { id: string }[], wanted: unknown) => rows.some(({ id }) => id === wanted)

  /** Returns the error message for an invalid offline course, or an empty text if the course is valid. */
  function findCourseError(course: Partial<Course>) {
    if (!course.name || !course.image_list) return '请填写课程名称和封面'
    if (!isKnown(allCategories, course.cate_id) || !isKnown(subjects, course.subject_id))
      return '分类或学科不存在'
    if (![1, 4].includes(Number(course.lesson_type)) || ![1, 2].includes(Number(course.usage_type)))
      return '课程类型或上课方式有误'
    if (course.school_id && !isKnown(schools, course.school_id)) return '校区不存在'
    return isKnown(feePackages.rows, course.rates_id) ? '' : '收费套餐不存在'
  }

  const known = Object.keys(courses.rows[0]!)
  const blank = Object.fromEntries(known.map((field) => [field, '']))
  api.script<Partial<Course> & { user_id?: string }>('education.lesson_editGoodsLessonInfo', ({ fields }) => {
    const fault = isKnown(users.rows, fields.user_id) ? findCourseError(fields) : '用户不存在'
    if (fault) refuse(fault)
    const school = fields.id && courses.get(fields.id).school_id
    if (school && school !== schoolIdOfTeacher(fields.user_id)) refuse('只能编辑所属校区的课程')
    const written = Object.fromEntries(Object.entries(fields).filter(([field]) => known.includes(field)))
    const price = lowestPackagePrice(feePackages.get(fields.rates_id))
    const { id, status } = fields.id
      ? courses.change({ ...written, price })
      : courses.add({
          ...blank,
          ...written,
          price,
          if_more: 0,
          status: -2,
          shopId: users.get(fields.user_id).shopId,
        })
    // New and refused courses have the status -2. When such a course is saved, it is sent to the platform for review.
    if (status === -2) submitCourseForReview(store, courses.change({ id, status: -1 }))
  })
}
