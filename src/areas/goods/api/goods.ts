import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { GoodsSpec, GoodsSpu } from '../goodsSpu'

export const goodsGet = (id: string) => request<GoodsSpu>({ url: path`/mall/goodsspu/${id}` })

export const goodsSpecGet = (data: { spuId: string }) =>
  request<GoodsSpec[]>({ url: '/mall/goodsspuspec/tree', data, showLoading: true })

/** Without a `shopId` those of the current shop. */
export const getPage = (
  params: Page & {
    descs?: string
    shopId?: string
    shelf?: 0 | 1
    goodsType?: number
    name?: string
  },
) => request<PagedReply<GoodsSpu>>({ url: '/mall/goodsspu/page', params })
