import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { GoodsSku, GoodsSpec, GoodsSpu } from '../records/goodsSpu'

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

export const getGoods = (params: { name?: string; shopId?: string }): Promise<ReplyEnvelope<GoodsSpu[]>> =>
  restRequest({ url: '/mall/goodsspu/list', params })

/** The services that a shop sells: what package cards are made of, and what customers book. */
export const getServiceListList = (shopId: string): Promise<ReplyEnvelope<GoodsSpu[] | null>> =>
  restRequest({ url: '/mall/goodsspu/serviceList', params: { shopId } })

/** Creates goods, and with "put" changes them. The whole record takes the place of the stored one. */
export const addGoodsspu = (data: Partial<GoodsSpu>, method: 'post' | 'put' = 'post') =>
  restRequest({ url: '/mall/goodsspu', method: method.toUpperCase(), data })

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

/** Approves goods that await their review. */
export const goodsVerify = (params: { ids: string; verifyStatus: '1'; verifyDetail: '' }) =>
  restRequest({ url: '/mall/goodsspu/verify', method: 'PUT', params })

/** Puts goods on sale with 1 and takes them off with 0. */
export const putObjShelf = (params: { ids: string; shelf: 0 | 1 }) =>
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

/** The skus as a bare list, which comes with the status of its answer. */
export const getGoodsspu = (
  spuId: string,
): Promise<{ statusCode: number; data: (GoodsSku & { id: string; name: string })[] }> =>
  restRequest({
    url: path`/mall/goodssku/list/${spuId}`,
    withStatus: true,
  })

/** The specs of goods, each with the values that their skus combine. */
export const goodsSpecGet = (params: { spuId: string }): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  restRequest({ url: '/mall/goodsspuspec/tree', params })

export const getGoodsspuspec = (spuId: string): Promise<ReplyEnvelope<GoodsSpec[] | null>> =>
  goodsSpecGet({ spuId })
