import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { GoodsSku, GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { path } from '@/common/query'

export const getGoods = (params: { name?: string; shopId?: string }): Promise<ReplyEnvelope<GoodsSpu[]>> =>
  restRequest({ url: '/mall/goodsspu/list', params })

/** Fetches the SKUs of goods. The response is a plain array without `code`, so the HTTP status is returned as well. */
export const getGoodsspu = (
  spuId: string,
): Promise<{ statusCode: number; data: (GoodsSku & { id: string; name: string })[] }> =>
  restRequest({
    url: path`/mall/goodssku/list/${spuId}`,
    withStatus: true,
  })
