import type { EndpointGroup } from '../../api.ts'
import { paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { categoryList } from './school.samples.ts'
import { toCourseReply } from './toCourseReply.ts'

interface Query {
  cate_id?: string
  if_more?: string
  page?: number
  limit?: number
}

/** Returns the ids of a category and its subcategories, separated by commas. */
const categoryIdsBelow = (id: string) =>
  [id, ...(categoryList.find((one) => one.id === id)?.usableChildList ?? []).map((part) => part.id)].join()

/**
 * Registers the endpoint for the learners' course list, which only contains approved courses on the shelf. Learners book offline
 * courses at the school, so the list leaves out offline courses by default.
 */
export const offeredCourseListEndpoints: EndpointGroup = (api, store) => {
  api.script<Query>('education.lesson_getApiLessonList', ({ fields: { cate_id, if_more, ...page } }) => {
    const offered = filterAndSort(store.courses.rows, { status: 1, if_show: 1, if_more: if_more || '1,-1' })
    const found = filterAndSort(offered, { cate_id: cate_id && categoryIdsBelow(cate_id) })
    return paginateForScript(
      found.map((course) => toCourseReply(store, course)),
      page,
    )
  })
}
