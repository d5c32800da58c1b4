import type { Store } from '../../store.ts'
import type { Goods } from '../goods/goods.ts'
import type { Course } from './courses.samples.ts'

/**
 * Changes the goods through which customers buy a course in the mall. Does nothing if the course has no goods, e.g. an offline
 * course.
 */
export function changeCourseGoodsIfAny(
  { goods }: Store,
  { merchant_id }: Course,
  fields: Partial<Goods>,
): void {
  if (merchant_id) goods.change({ id: merchant_id, ...fields })
}

/** Sends a new or changed course to the platform for review. */
export function submitCourseForReview(store: Store, course: Course): void {
  const { id, name } = course
  // Customers can't buy a course during its review, so the course's goods are taken off the shelf.
  changeCourseGoodsIfAny(store, course, { shelf: 0 })
  const decide = (status: 1 | -2) => () => {
    const course = store.courses.changeIf(id, { status: -1 }, { status })
    changeCourseGoodsIfAny(store, course, { verifyStatus: status === 1 ? '1' : '2' })
  }
  store.office.file({ id, kind: '课程', name, phone: '', admit: decide(1), refuse: decide(-2) })
}
