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
  /** Id of the card that the shop sells, not of a customer's card. */
  cardId: string
  status: 1 | -1
}

export const getCardUser = (
  params: Page & HoldersFilter,
): Promise<ReplyEnvelope<PagedReply<UserCardRecord>>> =>
  restRequest({ url: '/mall/rechargecard/user/page', params })

/** Returns all cards of a customer, including void ones. */
export const getUserAllCard = (
  params: Page & { userId: string },
): Promise<ReplyEnvelope<PagedReply<UserCardRecord> | null>> =>
  restRequest({ url: '/mall/rechargecard/user/page', params })

export const cancelRechargecardUser = (data: { id: string; status: '-1' }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/user/cancel', method: 'PUT', data })

/** Returns a customer's card with its benefits. */
export const getUserCardUseInfo_java = (heldCardId: string): Promise<ReplyEnvelope<UserCardDetail | null>> =>
  restRequest({ url: path`/mall/rechargecard/user/${heldCardId}` })

/** Reloads a card from a list, because the card may have been recharged or made void since the list was loaded. */
export const getLatestCard = async ({ id, nickName }: UserCardRecord): Promise<Partial<UserCardRecord>> => ({
  ...(await unwrap(getUserCardUseInfo_java(id))),
  nickName,
})

/** Ids of a customer (`uid`) and of the customer's card (`cardId`). */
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

/** Returns all uses of a customer's card without paging. */
export const cardServicesRecord = (params: {
  userId: string
  userPackageId: string
}): Promise<ReplyEnvelope<CardServiceUse[] | null>> =>
  restRequest({ url: '/mall/orderInfo/gelectCardServiceUseRecord', params })
