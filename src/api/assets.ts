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

/** Points of a shop. `added` is the total that the shop has received, `current` the number that is left. */
export interface PointsBalance {
  added?: Code | null
  used?: Code | null
  current?: Code | null
}

/** Loads the points of a shop. `pointsType` is always 3, the code for points. */
export const getDigitalAssetByShop = (
  shopId: string,
  pointsType: 3,
  params: { utype: 3 },
): Promise<ReplyEnvelope<PointsBalance | null>> =>
  assetRequest(path`/das/admin/asset/shopId_${shopId}/summary/${pointsType}`, params)

/** Rule that defines the commission of resellers. */
export interface DistributionRule {
  id: string
  name: string
}

type ListedRule = { gid?: Code; rid?: Code; name: string }

/** Loads the commission rules. Some back ends send a plain list and others a page of rows. The rule's id is in `gid` or `rid`. */
export async function getDisRules(): Promise<DistributionRule[]> {
  const data = await unwrap(
    assetRequest<ListedRule[] | { records?: ListedRule[] | null } | null>('/dis/admin/rule/groups/v2'),
  )
  const rules = Array.isArray(data) ? data : (data?.records ?? [])
  return rules.map(({ gid, rid, name }) => ({ id: String(gid ?? rid), name }))
}
