import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { GoodsSpecRecord, GoodsSpecValue } from '../records/goodsSpec'

type Search = Page & { descs?: string; shopId?: string; name?: string }

/** Fetches a page of specs, e.g. size and colour. Without a `shopId`, returns the specs of the current shop. */
export const getGoodsspecList = (params: Search): Promise<ReplyEnvelope<PagedReply<GoodsSpecRecord>>> =>
  restRequest({ url: '/mall/goodsspec/page', params })

export const getGoodsspec = getGoodsspecList

/** Creates a spec, or changes an existing one if the HTTP method is "put". */
export const putGoodsspec = (
  data: Omit<GoodsSpecRecord, 'id'> & { id?: string },
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodsspec', method: method.toUpperCase(), data })

export const delGoodsspec = (id: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/goodsspec/${id}`, method: 'DELETE' })

/** Fetches a page of a spec's values, e.g. "S" and "M" for the spec "size". */
export const getGoodsspecvaluePage = (
  params: Search & { specId: string },
): Promise<ReplyEnvelope<PagedReply<GoodsSpecValue>>> =>
  restRequest({ url: '/mall/goodsspecvalue/page', params })

/** Fetches all values of a spec. */
export const getGoodsspecvalue = (specId: string): Promise<ReplyEnvelope<GoodsSpecValue[] | null>> =>
  restRequest({
    url: '/mall/goodsspecvalue/list',
    params: { specId },
  })

export const newGoodsspecvalue = (data: {
  name: string
  specId: string
  shopId?: string
}): Promise<ReplyEnvelope<GoodsSpecValue>> =>
  restRequest({ url: '/mall/goodsspecvalue', method: 'POST', data })
