import type { Store } from '../../store.ts'
import type { Goods } from '../goods/goods.ts'
import type { Course } from './courses.samples.ts'

/** The mall sells a course as goods. Offline ones have none, nor have sample courses yet. */
export function changeCourseGoodsIfAny(
  { goods }: Store,
  { merchant_id }: Course,
  fields: Partial<Goods>,
): void {
  if (merchant_id) goods.change({ id: merchant_id, ...fields })
}

/** The platform looks at every course that is written, before learners do. */
export function submitCourseForReview(store: Store, course: Course): void {
  const { id, name } = course
  // Until then nobody can buy what he couldn't learn.
  changeCourseGoodsIfAny(store, course, { shelf: 0 })
  const decide = (status: 1 | -2) => () => {
    const course = store.courses.changeIf(id, { status: -1 }, { status })
    changeCourseGoodsIfAny(store, course, { verifyStatus: status === 1 ? '1' : '2' })
  }
  store.office.file({ id, kind: '课程', name, phone: '', admit: decide(1), refuse: decide(-2) })
}
