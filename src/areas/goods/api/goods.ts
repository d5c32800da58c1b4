import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { GoodsSpec, GoodsSpu } from '../records/goodsSpu'

export const getObj = (id: string): Promise<ReplyEnvelope<GoodsSpu | null>> =>
  restRequest({ url: path`/mall/goodsspu/${id}` })

/** Without a `shopId` those of the current shop. */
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

/** The services that a shop sells: what package cards are made of, and what customers book. */
export const getServiceListList = (shopId: string): Promise<ReplyEnvelope<GoodsSpu[] | null>> =>
  restRequest({ url: '/mall/goodsspu/serviceList', params: { shopId } })

/** Creates goods, and with "put" changes them. The whole record takes the place of the stored one. */
export const addGoodsspu = (
  data: Partial<GoodsSpu>,
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodsspu', method: method.toUpperCase(), data })

/** Approves goods that await their review. */
export const goodsVerify = (params: {
  ids: string
  verifyStatus: '1'
  verifyDetail: ''
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/goodsspu/verify', method: 'PUT', params })

/** Puts goods on sale with 1 and takes them off with 0. */
export const putObjShelf = (params: { ids: string; shelf: 0 | 1 }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodsspu/shelf', method: 'PUT', params })

/** The goods with their traffic and sales. */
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

/** The specs of goods, each with the values that their skus combine. */
export const goodsSpecGet = (params: { spuId: string }): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  restRequest({ url: '/mall/goodsspuspec/tree', params })

export const getGoodsspuspec = (spuId: string): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  goodsSpecGet({ spuId })
