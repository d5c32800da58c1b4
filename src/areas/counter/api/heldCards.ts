import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type {
  CardTotalsAndExpiry,
  CardServiceUse,
  CardUseLog,
  UserCardDetail,
  UserCardRecord,
} from '../records/heldCard'

interface HoldersFilter {
  nickName?: string
  /** The card product. */
  cardId: string
  status: 1 | -1
}

export const getCardUser = (
  params: Page & HoldersFilter,
): Promise<ReplyEnvelope<PagedReply<UserCardRecord>>> =>
  restRequest({ url: '/mall/rechargecard/user/page', params })

/** All cards of a customer, void ones included. */
export const getUserAllCard = (
  params: Page & { userId: string },
): Promise<ReplyEnvelope<PagedReply<UserCardRecord> | null>> =>
  restRequest({ url: '/mall/rechargecard/user/page', params })

/** Makes a customer's card void. */
export const cancelRechargecardUser = (data: { id: string; status: '-1' }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/user/cancel', method: 'PUT', data })

/** A customer's card with its rights. */
export const getUserCardUseInfo_java = (heldCardId: string): Promise<ReplyEnvelope<UserCardDetail | null>> =>
  restRequest({ url: path`/mall/rechargecard/user/${heldCardId}` })

/** What has become of a card of a list: it may have been topped up since, or voided. */
export const getLatestCard = async ({ id, nickName }: UserCardRecord): Promise<Partial<UserCardRecord>> => ({
  ...(await unwrap(getUserCardUseInfo_java(id))),
  nickName,
})

/** Names a card of a customer's: `cardId` is that of his own. */
interface HeldCardIds {
  uid: string
  cardId: string
}

export const getUserCardInfo = (params: HeldCardIds): Promise<ReplyEnvelope<CardTotalsAndExpiry | null>> =>
  restRequest({
    url: path`/das/front/card/${params.uid}/info/${params.cardId}`,
    params,
  })

export const getUserCardUseRecord = (
  params: HeldCardIds & (Page | { page: number; pageSize: number }),
): Promise<ReplyEnvelope<PagedReply<CardUseLog> | null>> =>
  restRequest({
    url: path`/das/front/card/${params.uid}/log/${params.cardId}`,
    params,
  })

/** All uses of a customer's card at once. */
export const cardServicesRecord = (params: {
  userId: string
  userPackageId: string
}): Promise<ReplyEnvelope<CardServiceUse[] | null>> =>
  restRequest({ url: '/mall/orderInfo/gelectCardServiceUseRecord', params })
