import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { Category, ShopCategory } from '../records/category'

/** The categories that the platform has for the goods of all shops, three levels deep. */
type PlatformCategoryTree = Category[]

export const getGoodslabel = (): Promise<ReplyEnvelope<PlatformCategoryTree | null>> =>
  restRequest({ url: '/mall/goodscategory/tree' })

/** A shop's own tree; without a `shopId` that of the current shop. */
export const getGoodsCategory = (
  params: { shopId?: string; name?: string } = {},
): Promise<ReplyEnvelope<ShopCategory[] | null>> =>
  restRequest({ url: '/mall/goodscategoryshop/tree', params })

/** Creates a category, and with "put" changes it. */
export const addGoodsCategory = (
  data: Partial<ShopCategory> & { updateTime: null },
  method: 'post' | 'put' = 'post',
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/goodscategoryshop', method: method.toUpperCase(), data })

export const delGoodsCategory = (shopCategoryId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/goodscategoryshop/${shopCategoryId}`, method: 'DELETE' })
