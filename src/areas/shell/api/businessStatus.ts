import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { getShopSetting } from '@/areas/shop/api/settings'
import type { Code } from '@/common/codes'

/** In the block `base`, `status` 1 says that the shop is open. */
export const getSetByShopIdAndType = (data: {
  ident: 'base'
  shopId: string
}): Promise<ReplyEnvelope<{ status?: Code } | null>> => getShopSetting<{ status?: Code }>(data)

/** Opens the shop with 1 and closes it with 0. */
export const updateBusinessStatus = (data: { shopId: string; status: 0 | 1 }) =>
  restRequest({ url: '/mall/foodshopset/updateBusinessStatus', writes: true, data })
