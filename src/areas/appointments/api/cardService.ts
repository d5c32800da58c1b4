/*
 * Loads one card service entitlement over REST, with `id` both in the URL path and, next to
 * `spuId`, among the parameters.
 */
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { CardServiceEntitlement } from '../records/entitlement'

export const getPackageDetail = (params: {
  id: string
  spuId: string
}): Promise<ReplyEnvelope<CardServiceEntitlement | null>> =>
  restRequest({ url: path`/mall/packageDetail/detail/${params.id}`, params })
