import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { Entitlement } from '../records/entitlement'

export const getPackageDetail = (params: {
  id: string
  spuId: string
}): Promise<ReplyEnvelope<Entitlement | null>> =>
  restRequest({ url: path`/mall/packageDetail/detail/${params.id}`, params })
