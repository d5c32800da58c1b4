import { restRequest } from '@/api/clients/rest'
import { path } from '@/common/query'
import type { Entitlement } from '../records/entitlement'

export const getPackageDetail = (params: { id: string; spuId: string }) =>
  restRequest<Entitlement | null>({ url: path`/mall/packageDetail/detail/${params.id}`, params })
