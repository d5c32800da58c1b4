import { readRecord, write } from '@/platform/storage'

/** The shop that every screen works on. A data board's pseudo shop has the id "-1" or the `ids` of an agent's shops. */
export interface CurrentShop {
  id?: string
  name?: string
  ids?: string[]
  [field: string]: unknown
}

/** Empty until a tenant administrator has chosen a shop. */
export const currentShop = () => readRecord<CurrentShop>('shopId') ?? {}

export const saveCurrentShop = (shop: CurrentShop | null) => void write('shopId', shop)

/** The consumer-side account bound to the signed-in user. */
export const userInfo = () => readRecord<{ id?: string }>('user_info') ?? {}

export const saveUserInfoId = (id: string | undefined) => void write('user_info', id ? { id } : null)

/** Who the user is for the messaging service; known once the messaging log-in has run. */
export const messagingIdentity = () =>
  readRecord<{ userInfo?: { userID: string; userSig: string } }>('token')?.userInfo
