import { request } from '@/api/layers'
import { Refused } from '@/api/reply'
import type { Page, PagedReply } from '@/api/reply'
import type { GoodsReview } from '../records/goodsReview'

export const getPage = (params: Page & { descs: string; nickName?: string }) =>
  request<PagedReply<GoodsReview>>({ url: '/mall/goodsappraises/page', params })

/** Stores a review with the shop's reply; fails when the back end refuses it. */
export async function putObj(data: GoodsReview): Promise<void> {
  const { code, msg } = await request({ url: '/mall/goodsappraises', method: 'PUT', data, showLoading: true })
  if (code !== 0) throw new Refused(msg)
}
