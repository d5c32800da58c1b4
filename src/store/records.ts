import type { Code } from '@/common/codes'
import { storedRecord, storedText, clearStored, storeValue } from '@/platform/storage'

/**
 * The shop that the user has selected. On a dashboard of several shops, `id` is "-1", or `ids` contains the ids of an agent's
 * shops, joined by commas.
 */
export interface StoredShop {
  id?: string
  name?: string
  ids?: string
  imgUrl?: string
  /** Code of the shop's industry. 6 and 7: charging sites. */
  shopIndustry?: string | number
  /** The dashboard from which the user opened this shop. */
  board?: StoredShop
}

/** Returns the selected shop, or an empty record until a tenant administrator has selected one. */
export const currentShop = (): StoredShop => storedRecord<StoredShop>('shopId') ?? {}

/** Saves the selected shop, but without the password of the shop's account. */
export const saveCurrentShop = (shop: StoredShop | null): void =>
  void storeValue('shopId', shop && { ...shop, password: undefined })

/** Returns the shop that the user belongs to, which can differ from the selected shop. */
export const ownShop = (): StoredShop => storedRecord<StoredShop>('shop_info') ?? {}

export const saveOwnShop = (shop: StoredShop | null): void =>
  void storeValue('shop_info', shop && { ...shop, password: undefined })

/** Returns the consumer account that is linked to the user. */
export const consumerAccount = (): { id?: string; sex?: Code } =>
  storedRecord<{ id?: string; sex?: Code }>('user_info') ?? {}

export const saveConsumerAccountId = (id: string | undefined): void =>
  void storeValue('user_info', id ? { id } : null)

/** Returns the enterprise for which the user buys in the mall. */
export const buyerEnterprise = (): { id?: string } => storedRecord<{ id?: string }>('firm_info') ?? {}

export const clearBuyerEnterprise = () => clearStored('firm_info')

/** Whether the user has opened the enterprise tab of the mall. */
export const isEnterpriseBuyer = (): boolean => storedText('TabsNum') === '1'

/** The user's profile for appointments. Empty if customers can't book appointments with the user. */
export interface OwnBookableSubject {
  id?: string
  subject_id?: string
  [field: string]: unknown
}

export const ownBookableSubject = (): OwnBookableSubject =>
  storedRecord<OwnBookableSubject>('appointInfo') ?? {}

export const saveOwnBookableSubject = (subject: OwnBookableSubject): void =>
  void storeValue('appointInfo', subject)

/** The user's record as a service worker. */
export interface WorkerRecord {
  id?: string
  name?: string
  pic_url?: string
  /** Id of the user who leads the worker's team. */
  parent_id?: string
  /** Share of good reviews in per cent. */
  WellReceivedRate?: number | string
  [field: string]: unknown
}

export const workerRecord = (): WorkerRecord => storedRecord<WorkerRecord>('worker_userInfo') ?? {}

export const saveWorkerRecord = (worker: WorkerRecord): void => void storeValue('worker_userInfo', worker)

export interface MessagingIdentity {
  userID: string
  userSig: string
}

/** Returns the user's login at the messaging service. Returns undefined until the app has signed in to this service. */
export const messagingIdentity = (): MessagingIdentity | undefined =>
  storedRecord<{ userInfo?: MessagingIdentity }>('token')?.userInfo

export const saveMessagingIdentity = (userInfo: MessagingIdentity): void =>
  void storeValue('token', { userInfo })

export const clearMessagingIdentity = () => clearStored('token')

/**
 * Deletes stored data that another user isn't allowed to see, such as bank accounts and identity cards. Some of this data was
 * stored by earlier versions of the app.
 * The selected shop is kept, but only with the fields that the next start needs.
 */
export function clearPrivateRecords(): void {
  clearMessagingIdentity()
  removeLegacyLogin()
  clearStored('shop_info')
  clearStored('worker_userInfo')
  clearStored('customerBaseForm')
  clearStored('userForm')
  clearStored('sonCombos')
  clearStored('edit_report')
  clearBuyerEnterprise()
  const { id, name, ids, imgUrl, shopIndustry, board } = currentShop()
  if (id) saveCurrentShop({ id, name, ids, imgUrl, shopIndustry, board })
}

/**
 * Returns the URL of the contract that the user has to sign. A page that opens the contract must first save this URL under
 * `signUrl`. This version of the app has no such page.
 */
export const contractSigningUrl = (): string | undefined => storedText('signUrl')

/**
 * Returns the user's login at the legacy back end, if an earlier version of the app has stored one. This version can't create
 * such a login, but requests still send it.
 */
export const storedLegacyLogin = () =>
  storedRecord<{ user_id?: Code; user_token_list?: Record<string, string> }>('userData') ?? {}

export function removeLegacyLogin(): void {
  clearStored('userData')
  clearStored('userProfile')
}
