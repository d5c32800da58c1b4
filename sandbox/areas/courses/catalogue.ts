import type { Part } from '../../app.ts'
import { listed, select } from '../../frame/rows.ts'
import { categoryList } from './school.samples.ts'
import { lessonView } from './views.ts'

interface Query {
  cate_id?: string
  if_more?: string
  page?: number
  limit?: number
}

/** A category and those below it. */
const within = (id: string) =>
  [id, ...(categoryList.find((one) => one.id === id)?.usableChildList ?? []).map((part) => part.id)].join()

/** What learners are offered: approved courses on the shelf. Those at a school are booked there. */
export const catalogue: Part = (api, store) => {
  api.script<Query>('education.lesson_getApiLessonList', ({ fields: { cate_id, if_more, ...page } }) => {
    const offered = select(store.courses.rows, { status: 1, if_show: 1, if_more: if_more || '1,-1' })
    const found = select(offered, { cate_id: cate_id && within(cate_id) })
    return listed(
      found.map((course) => lessonView(store, course)),
      page,
    )
  })
}
