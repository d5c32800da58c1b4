import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { Category, ShopCategory } from '../records/category'

/** The goods categories that the platform defines for all shops, with three levels. */
type PlatformCategoryTree = Category[]

export const getGoodslabel = (): Promise<ReplyEnvelope<PlatformCategoryTree | null>> =>
  restRequest({ url: '/mall/goodscategory/tree' })

/** Fetches a shop's own category tree. Without a `shopId`, returns the tree of the current shop. */
export const getGoodsCategory = (
  params: { shopId?: string; name?: string } = {},
): Promise<ReplyEnvelope<ShopCategory[] | null>> =>
  restRequest({ url: '/mall/goodscategoryshop/tree', params })

/** Creates a shop category, or changes an existing one if the HTTP method is "put". */
export const addGoodsCategory = (
  data: Partial<ShopCategory> & { updateTime: null },
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodscategoryshop', method: method.toUpperCase(), data })

export const delGoodsCategory = (shopCategoryId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/goodscategoryshop/${shopCategoryId}`, method: 'DELETE' })
