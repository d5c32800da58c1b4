import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { GoodsSpec, GoodsSpu } from '../records/goodsSpu'

export const getObj = (id: string): Promise<ReplyEnvelope<GoodsSpu | null>> =>
  restRequest({ url: path`/mall/goodsspu/${id}` })

/** Fetches a page of goods. Without a `shopId`, returns the goods of the current shop. */
export const getPage = (
  params: Page & {
    descs?: string
    shopId?: string
    shelf?: 0 | 1
    verifyStatus?: 0 | 1
    goodsType?: number
    subGoodsType?: number
    categoryFirst?: string
    name?: string
  },
): Promise<ReplyEnvelope<PagedReply<GoodsSpu>>> => restRequest({ url: '/mall/goodsspu/page', params })

/** Fetches the services that a shop sells. */
export const getServiceListList = (shopId: string): Promise<ReplyEnvelope<GoodsSpu[] | null>> =>
  restRequest({ url: '/mall/goodsspu/serviceList', params: { shopId } })

/** Creates goods, or replaces the stored record if the HTTP method is "put". */
export const addGoodsspu = (
  data: Partial<GoodsSpu>,
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodsspu', method: method.toUpperCase(), data })

/** Approves new goods. Customers don't see goods before their approval. */
export const goodsVerify = (params: {
  ids: string
  verifyStatus: '1'
  verifyDetail: ''
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/goodsspu/verify', method: 'PUT', params })

/** Puts goods on sale (`shelf` 1) or takes them off sale (`shelf` 0). */
export const putObjShelf = (params: { ids: string; shelf: 0 | 1 }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodsspu/shelf', method: 'PUT', params })

/** Goods with their statistics, e.g. the numbers of views and sales. */
export interface GoodsFigures extends GoodsSpu {
  viewCount?: number
  addCount?: number
  collectCount?: number
  sellCount?: number
  refundCount?: number
  totalTransactionAmount?: number | string
}

export const getSpuDetail = (params: { id: string }): Promise<ReplyEnvelope<GoodsFigures | null>> =>
  restRequest({ url: '/mall/goodsspu/getSpuDetail', params })

/** Fetches the specs of goods, e.g. size, each with the values that the SKUs use. */
export const goodsSpecGet = (params: { spuId: string }): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  restRequest({ url: '/mall/goodsspuspec/tree', params })

export const getGoodsspuspec = (spuId: string): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  goodsSpecGet({ spuId })
