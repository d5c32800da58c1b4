import type { Code } from '@/common/codes'
import { storedRecord, storedText, clearStored, storeValue } from '@/platform/storage'

/** The shop that every screen works on. A data board's pseudo shop has the id "-1", or an agent's `ids` joined by commas. */
export interface StoredShop {
  id?: string
  name?: string
  ids?: string
  imgUrl?: string
  /** The branch of trade; 6 and 7 are charging sites. */
  shopIndustry?: string | number
  /** The dashboard from which one of its figures has led here. */
  board?: StoredShop
}

/** Empty until a tenant administrator has chosen a shop. */
export const currentShop = (): StoredShop => storedRecord<StoredShop>('shopId') ?? {}

/** Keeps the whole record, but not the password of the shop's account that may stand in it. */
export const saveCurrentShop = (shop: StoredShop | null): void =>
  void storeValue('shopId', shop && { ...shop, password: undefined })

/** The shop that the user belongs to, whichever is worked on. */
export const ownShop = (): StoredShop => storedRecord<StoredShop>('shop_info') ?? {}

export const saveOwnShop = (shop: StoredShop | null): void =>
  void storeValue('shop_info', shop && { ...shop, password: undefined })

/** The consumer-side account bound to the signed-in user. */
export const consumerAccount = (): { id?: string; sex?: Code } =>
  storedRecord<{ id?: string; sex?: Code }>('user_info') ?? {}

export const saveConsumerAccountId = (id: string | undefined): void =>
  void storeValue('user_info', id ? { id } : null)

/** The enterprise that the user buys for. */
export const buyerEnterprise = (): { id?: string } => storedRecord<{ id?: string }>('firm_info') ?? {}

export const clearBuyerEnterprise = () => clearStored('firm_info')

/** Whether the user is in that tab of the mall in which enterprises buy. */
export const isEnterpriseBuyer = (): boolean => storedText('TabsNum') === '1'

/** What customers book the signed-in user by; empty for whoever cannot be booked. */
export interface OwnBookableSubject {
  id?: string
  subject_id?: string
  [field: string]: unknown
}

export const ownBookableSubject = (): OwnBookableSubject =>
  storedRecord<OwnBookableSubject>('appointInfo') ?? {}

export const saveOwnBookableSubject = (subject: OwnBookableSubject): void =>
  void storeValue('appointInfo', subject)

/** The service worker that the signed-in user is. */
export interface WorkerRecord {
  id?: string
  name?: string
  pic_url?: string
  /** The user whose team the worker belongs to. */
  parent_id?: string
  /** The praise rate, in per cent. */
  WellReceivedRate?: number | string
  [field: string]: unknown
}

export const workerRecord = (): WorkerRecord => storedRecord<WorkerRecord>('worker_userInfo') ?? {}

export const saveWorkerRecord = (worker: WorkerRecord): void => void storeValue('worker_userInfo', worker)

export interface MessagingIdentity {
  userID: string
  userSig: string
}

/** Who the user is for the messaging service; known once the messaging log-in has run. */
export const messagingIdentity = (): MessagingIdentity | undefined =>
  storedRecord<{ userInfo?: MessagingIdentity }>('token')?.userInfo

export const saveMessagingIdentity = (userInfo: MessagingIdentity): void =>
  void storeValue('token', { userInfo })

export const clearMessagingIdentity = () => clearStored('token')

/**
 * What the records hold besides what the next start needs: bank accounts, a worker's identity card, the ticket for the
 * messages, the last customer to whom an earlier version of the app sold a card, whose health file was looked at, and for whom
 * the user buys.
 */
export function clearPrivateRecords(): void {
  clearMessagingIdentity()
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

/** Where a contract is signed; handed over by whoever opens the web page host for it. */
export const contractSigningUrl = (): string | undefined => storedText('signUrl')

/** The login of the back end before this one, from an earlier version of the app: its requests go on in that name. */
export const storedLegacyLogin = () =>
  storedRecord<{ user_id?: Code; user_token_list?: Record<string, string> }>('userData') ?? {}

export function removeLegacyLogin(): void {
  storeValue('userData', '')
  storeValue('userProfile', '')
}
