import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { GoodsKind, GoodsSpu } from '../records/goodsSpu'

/** An extra that customers can add to a dish, such as a fried egg. */
interface DishExtra {
  id: string
  name: string
}

/** Fetches all extras for the dishes of a shop. */
export const getMaterial = (shopId?: string): Promise<ReplyEnvelope<PagedReply<DishExtra>>> =>
  restRequest({
    url: '/tvxmall/food/material/page',
    params: { current: 1, size: 9999 },
    shop: () => shopId,
  })

/** Creates a dish, or changes an existing one if the HTTP method is "put". */
export const tvxGoodsspu = (
  dish: Partial<GoodsSpu>,
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/tvxmall/food/goodsspu', method: method.toUpperCase(), data: dish })

/** Fetches a page of a shop's dishes, or of goods of another type (`goodsType`). */
export const getFoodGoodsspu = (
  params: Page & {
    descs?: string
    shopId?: string
    shelf?: 0 | 1
    verifyStatus?: 0 | 1
    goodsType?: GoodsKind
    subGoodsType?: 1
    name?: string
    goodsSpuShopCategoryId?: string
  },
): Promise<ReplyEnvelope<PagedReply<GoodsSpu>>> => restRequest({ url: '/tvxmall/food/goodsspu/page', params })
