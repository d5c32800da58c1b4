import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { CourseGoods } from '../records/onlineCourse'

/** A service with one price, such as a course, in the shop that is worked in. Answers with its id. */
export const addGoods = (data: CourseGoods): Promise<ReplyEnvelope<string>> =>
  restRequest({ url: '/mall/goodsspu/add', method: 'POST', data, shop: currentShopId })
