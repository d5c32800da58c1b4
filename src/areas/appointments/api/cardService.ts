import { request } from '@/api/layers'
import { path } from '@/common/query'
import type { Entitlement } from '../records/entitlement'

export const getPackageDetail = (params: { id: string; spuId: string }) =>
  request<Entitlement | null>({ url: path`/mall/packageDetail/detail/${params.id}`, params })
