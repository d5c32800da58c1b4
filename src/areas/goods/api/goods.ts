import { request } from '@/api/layers'
import { path } from '@/common/query'
import type { GoodsSpec, GoodsSpu } from '../goodsSpu'

export const goodsGet = (id: string) => request<GoodsSpu>({ url: path`/mall/goodsspu/${id}` })

export const goodsSpecGet = (data: { spuId: string }) =>
  request<GoodsSpec[]>({ url: '/mall/goodsspuspec/tree', data, showLoading: true })
