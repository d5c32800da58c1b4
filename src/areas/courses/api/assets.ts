import { request } from '@/api/layers'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { getUser } from '@/store/service'

/** What a shop has of a kind of asset: all that ever came in, what has gone, and what is left. */
export interface DigitalAsset {
  added?: Code | null
  used?: Code | null
  current?: Code | null
}

/** The asset type 3 is points. */
export function getDigitalAssetByShop(shopId: string, type: 3, params: { utype: 3 }) {
  const tenant = getUser()?.tenantId
  return request<DigitalAsset | null>({
    url: path`/das/admin/asset/shopId_${shopId}/summary/${type}`,
    params,
    header: {
      saasType: 'STANDARD',
      site: tenant,
      'system-id': tenant,
      'Content-Type': 'application/json',
    },
  })
}
