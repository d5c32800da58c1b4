import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { getUser } from '@/store/service'
import { restRequest } from './clients/rest'
import { unwrap } from './reply'
import type { ReplyEnvelope } from './reply'

const assetRequest = <Data>(url: string, params?: object) => {
  const tenant = getUser()?.tenantId
  return restRequest<Data>({
    url,
    params,
    header: {
      saasType: 'STANDARD',
      site: tenant,
      'system-id': tenant,
      'Content-Type': 'application/json',
    },
  })
}

/** A shop's points: all that it ever received, those used, and those left. */
export interface PointsBalance {
  added?: Code | null
  used?: Code | null
  current?: Code | null
}

/** The asset type 3 is points. */
export const getDigitalAssetByShop = (
  shopId: string,
  pointsType: 3,
  params: { utype: 3 },
): Promise<ReplyEnvelope<PointsBalance | null>> =>
  assetRequest(path`/das/admin/asset/shopId_${shopId}/summary/${pointsType}`, params)

/** How much resellers get. */
export interface DistributionRule {
  id: string
  name: string
}

type ListedRule = { gid?: Code; rid?: Code; name: string }

/** Back ends answer with the list, or with a page of it, and name the rules by `gid` or `rid`. */
export async function getDisRules(): Promise<DistributionRule[]> {
  const data = await unwrap(
    assetRequest<ListedRule[] | { records?: ListedRule[] | null } | null>('/dis/admin/rule/groups/v2'),
  )
  const rules = Array.isArray(data) ? data : (data?.records ?? [])
  return rules.map(({ gid, rid, name }) => ({ id: String(gid ?? rid), name }))
}
