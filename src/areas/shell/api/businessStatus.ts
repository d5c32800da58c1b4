import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { getShopSetting } from '@/areas/shop/api/settings'
import type { Code } from '@/common/codes'

export interface ShopOpenStatus {
  /** 1: open for business, 0: closed. */
  status?: Code
}

export const getSetByShopIdAndType = (data: {
  ident: 'base'
  shopId: string
}): Promise<ReplyEnvelope<ShopOpenStatus | null>> => getShopSetting<ShopOpenStatus>(data)

/** Opens the shop (1) or closes it (0). */
export const updateBusinessStatus = (data: { shopId: string; status: 0 | 1 }) =>
  restRequest({ url: '/mall/foodshopset/updateBusinessStatus', writes: true, data })
