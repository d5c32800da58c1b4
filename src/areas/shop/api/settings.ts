import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/**
 * Name of a block of shop settings. A block is always saved as a whole, including fields that the form doesn't show. The back end
 * returns no block until the shop has saved it once.
 */
export type SettingIdent = 'base' | 'takeOut' | 'delivery' | 'operating' | 'orderSet'

export const getShopSetting = <Block extends object>(data: {
  shopId: string
  ident: SettingIdent
}): Promise<ReplyEnvelope<Block | null>> =>
  restRequest({ url: '/tvxmall/foodshopset/getSetByShopIdAndType', data })

/** Saves a block of settings. `data` is the whole block as JSON. */
export const saveOrUpdate = (data: { shopId: string; ident: SettingIdent; data: string }) =>
  restRequest({ url: '/tvxmall/foodshopset/saveOrUpdate', method: 'POST', data })
