import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { GoodsSku } from '@/areas/goods/records/goodsSpu'

/** A service with one price, such as a course, in the shop that is worked in. Answers with its id. */
export const addGoods = (data: {
  id: ''
  name: string
  goodsType: 2
  specType: 0
  skus: Pick<GoodsSku, 'salesPrice' | 'marketPrice' | 'enable'>[]
  picUrls: string[]
  teacherId: string
}): Promise<ReplyEnvelope<string>> =>
  restRequest({ url: '/mall/goodsspu/add', method: 'POST', data, shop: currentShopId })
