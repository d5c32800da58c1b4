import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/**
 * A shop's settings lie in blocks, each an object that is stored whole: who saves one sends the fields that he doesn't know,
 * too. A shop that has never saved a block has none.
 */
export type SettingIdent = 'base' | 'takeOut' | 'delivery' | 'operating' | 'orderSet'

export const getShopSetting = <Block extends object>(data: {
  shopId: string
  ident: SettingIdent
}): Promise<ReplyEnvelope<Block | null>> =>
  restRequest({ url: '/tvxmall/foodshopset/getSetByShopIdAndType', data })

/** `data` is the whole block as JSON. */
export const saveOrUpdate = (data: { shopId: string; ident: SettingIdent; data: string }) =>
  restRequest({ url: '/tvxmall/foodshopset/saveOrUpdate', method: 'POST', data })
