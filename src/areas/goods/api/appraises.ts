import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/roads/rest'
import type { Page, PagedReply } from '@/api/reply'
import type { GoodsReview } from '../records/goodsReview'

export const getPage = (params: Page & { descs: string; nickName?: string }) =>
  restRequest<PagedReply<GoodsReview>>({ url: '/mall/goodsappraises/page', params, shop: shownShopId })

/** Stores a review with the shop's reply. */
export const putObj = (data: GoodsReview) => restRequest({ url: '/mall/goodsappraises', method: 'PUT', data })
