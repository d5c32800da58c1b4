import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { path } from '@/common/query'
import type { UserCardRecord } from '../records/heldCard'
import type { CardType } from '../records/memberCard'

export interface SaleCard {
  id: string
  name: string
  price: number
  /** Number of cards left. -1: unlimited */
  stock: number
  /** Services of a card that is valid for a period or a number of uses. */
  exp?: { spus?: { name: string; count: number }[] | null } | null
}

/** Returns the cards on sale. `type` 1: stored value, 2: period, 3: number of uses */
export const getCardType = (params: {
  page: number
  size: number
  type: CardType
}): Promise<ReplyEnvelope<PagedReply<SaleCard>>> => restRequest({ url: '/mall/card/listPage', params })

/** Orders a card. The customer gets the card when the order is paid. */
export const buyRechargecard = (data: {
  cardId: string
  userId: string
  /** Discount on the price, in yuan. */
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

/** Returns a customer's cards. With `scene: 'recharge'`, returns only cards that can be recharged. */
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
  /** Despite the name, this is the amount that the customer pays. */
  giveAmount: number
  /** Coupons that the customer gets for free. */
  coupons?: { name: string }[] | null
}

/** Returns the amounts for recharging a card. The back end misspells the page field as `curren`. */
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

/** Number of the new order, which is needed for its payment. */
type UnpaidOrderNumber = string

/** Orders a recharge. The money is added to the card when the order is paid. */
export const rechargecardRecharge = (data: TopUpOrder): Promise<ReplyEnvelope<UnpaidOrderNumber>> =>
  restRequest({ url: '/mall/rechargecard/user/recharge', method: 'POST', data })

/** Returns the services that a card can include. */
export const getServiceList = (params: {
  goodsType: 2
  shopId?: string
}): Promise<ReplyEnvelope<GoodsSpu[] | null>> => restRequest({ url: '/mall/goodsspu/list', params })
