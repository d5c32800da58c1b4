import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import type { GoodsSku, GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { path } from '@/common/query'

export const getGoods = (params: { name?: string; shopId?: string }): Promise<ReplyEnvelope<GoodsSpu[]>> =>
  restRequest({ url: '/mall/goodsspu/list', params })

/** The skus as a bare list, which comes with the status of its answer. */
export const getGoodsspu = (
  spuId: string,
): Promise<{ statusCode: number; data: (GoodsSku & { id: string; name: string })[] }> =>
  restRequest({
    url: path`/mall/goodssku/list/${spuId}`,
    withStatus: true,
  })
