import type { Store } from '../../store.ts'
import type { Lesson } from './lessons.samples.ts'

/** The mall sells a course as goods. Offline ones have none, nor have sample courses yet. */
export function changeGoods({ goods }: Store, { merchant_id }: Lesson, fields: object) {
  if (merchant_id) goods.change({ id: merchant_id, ...fields })
}

/** The platform looks at every course that is written, before learners do. */
export function examine(store: Store, course: Lesson) {
  const { id, name } = course
  // Until then nobody can buy what he couldn't learn.
  changeGoods(store, course, { shelf: 0 })
  const decide = (status: 1 | -2) => () => {
    const course = store.courses.step(id, { status: -1 }, { status })
    changeGoods(store, course, { verifyStatus: status === 1 ? '1' : '2' })
  }
  store.office.file({ id, kind: '课程', name, phone: '', admit: decide(1), refuse: decide(-2) })
}
