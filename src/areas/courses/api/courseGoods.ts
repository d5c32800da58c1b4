import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { CourseGoods } from '../records/onlineCourse'

/** Adds goods with a single price, such as a course, to the current shop. Returns the id of the goods. */
export const addGoods = (data: CourseGoods): Promise<ReplyEnvelope<string>> =>
  restRequest({ url: '/mall/goodsspu/add', method: 'POST', data, shop: requireSingleShopId })
