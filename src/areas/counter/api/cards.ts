import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { path } from '@/common/query'
import type { UserCardRecord } from '../records/heldCard'
import type { CardType } from '../records/memberCard'

/** A card on sale. */
export interface SaleCard {
  id: string
  name: string
  price: number
  /** -1 is without limit. */
  stock: number
  /** The services that a card for a period or a number of uses includes. */
  exp?: { spus?: { name: string; count: number }[] | null } | null
}

/** `type` 1 asks for stored-value cards, 2 for those of a period, 3 for those of a number of uses. */
export const getCardType = (params: {
  page: number
  size: number
  type: CardType
}): Promise<ReplyEnvelope<PagedReply<SaleCard>>> => restRequest({ url: '/mall/card/listPage', params })

/** Sells a card. It is the customer's when the order has been paid. */
export const buyRechargecard = (data: {
  cardId: string
  userId: string
  /** Taken off the price. */
  changePrice?: string
  nickName: string
  sex: '1' | '2'
  birthday: string
  remark: string
  phone: string
}): Promise<ReplyEnvelope<{ id?: string; outTradeNo: string; paymentPrice?: number | null }>> =>
  restRequest({
    url: '/mall/rechargecard/user/buy',
    method: 'POST',
    data,
  })

/** A customer's cards; with the scene "recharge" those that can be recharged. */
export const getUserInfoById = (
  userId: string,
  params?: { scene: 'recharge' },
): Promise<ReplyEnvelope<UserCardRecord[] | null>> =>
  restRequest({
    url: path`/mall/rechargecard/user/info/${userId}`,
    params,
  })

export interface RechargeOption {
  id: string
  /** What the customer pays. */
  giveAmount: number
  /** What he gets on top. */
  coupons?: { name: string }[] | null
}

/** What a card can be recharged with. The back end's field for the page is spelt `curren`. */
export const getInvestOption = (params: {
  cardId: string
  size: number
  curren: number
}): Promise<ReplyEnvelope<PagedReply<RechargeOption>>> =>
  restRequest({ url: '/mall/investOption/card/page', params })

interface TopUpOrder {
  userId: string
  /** Id of the customer's card. */
  id: string
  amount: string | number
  investOptionId?: string
}

/** The number of an order, under which it is paid. */
type UnpaidOrderNumber = string

/** Orders a top-up. The money is on the card when the order has been paid. */
export const rechargecardRecharge = (data: TopUpOrder): Promise<ReplyEnvelope<UnpaidOrderNumber>> =>
  restRequest({ url: '/mall/rechargecard/user/recharge', method: 'POST', data })

/** The services that a card can include. */
export const getServiceList = (params: {
  goodsType: 2
  shopId?: string
}): Promise<ReplyEnvelope<GoodsSpu[] | null>> => restRequest({ url: '/mall/goodsspu/list', params })
