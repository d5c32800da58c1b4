import { shownShopId } from '@/api/chosenShop'
import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import type { GoodsReview } from '../records/goodsReview'

export const getPage = (params: Page & { descs: string; nickName?: string }) =>
  request<PagedReply<GoodsReview>>({ url: '/mall/goodsappraises/page', params, shop: shownShopId })

/** Stores a review with the shop's reply. */
export const putObj = (data: GoodsReview) => request({ url: '/mall/goodsappraises', method: 'PUT', data })
