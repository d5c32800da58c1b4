import { singleShopId } from '@/api/chosenShop'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'
import type { CardProduct, CardType } from './memberCard'

/** A card that a customer holds. */
export interface UserCardRecord {
  id: string
  /** The card product that it was issued from. */
  cardId: string
  cardName: string
  cardType: CardType
  /** 1 is valid, -1 void. */
  status: Code
  userId: string
  nickName?: string | null
  phone?: string | null
  headimgUrl?: string | null
  /** Only known where the counter asks for a customer's cards. */
  userInfo?: { realName?: string | null; nickName?: string | null } | null
  amount?: Code | null
  remainAmount?: Code | null
  /** All that was ever paid onto it. */
  totalRechargeAmount?: Code | null
  /** In days. */
  remainTime?: Code | null
  remainNum?: Code | null
  startTime?: string | null
  /** Nothing for a card without end. */
  endTime?: string | null
  scope?: Code | null
  /** The shop that sold it. */
  shopId?: string | null
  shopName?: string | null
  createTime?: string | null
  /** How often, and for how much, it has paid. */
  consumeTimes?: Code | null
  consumPrice?: Code | null
}

/** A card, as its holder chooses which one pays. */
export const cardNameWithBalance = ({ cardName, remainAmount }: UserCardRecord): string =>
  `${cardName}（余额 ${Number(remainAmount) ? remainAmount : '0 '}）`

/**
 * Only the shop that has sold a card recharges, replaces or voids it: others may at most take it as payment. Who works in no
 * single one has to choose it first.
 */
export function isSoldByCurrentShop({ shopId }: Pick<UserCardRecord, 'shopId'>): boolean {
  const here = singleShopId()
  return !here || !shopId || is(here, shopId)
}

export interface ServiceRight {
  /** The customer's entitlement, which is written off. */
  id: string
  /** The service. */
  rightId: string
  rightName?: string | null
  /** Uses left; -1 is without limit. */
  num?: Code | null
  used?: Code | null
}

export interface CouponRight {
  rightName?: string | null
  /** Those given, used ones included. */
  num?: Code | null
  used?: Code | null
}

export interface DiscountRight {
  /** -1 stands for all goods; the two rates below are for those that are not sent. */
  rightId?: Code | null
  rightName?: string | null
  discount?: Code | null
  discountType?: Code | null
  priceUp?: Code | null
  priceDown?: Code | null
  serviceGoodsDiscount?: Code | null
  benefitCardDiscount?: Code | null
}

export interface UserCardDetail extends UserCardRecord {
  /** The option as it was when the card was issued. */
  card?: Partial<Pick<CardProduct, 'name' | 'amount' | 'balance' | 'giveAmount' | 'scope'>> | null
  /** Of the sale that has brought it. */
  orderNo?: string | null
  serviceRights?: ServiceRight[] | null
  couponRights?: CouponRight[] | null
  discountRights?: DiscountRight[] | null
}

/** A customer's card as the asset service sees it. */
export interface CardTotalsAndExpiry {
  uid?: string | null
  /** 200 is money, 201 days, anything else uses. */
  assetCategory?: Code | null
  /** What was paid onto it, what came on top of that, and what has been spent. */
  total?: Code | null
  bound?: Code | null
  current?: Code | null
  createdTime?: string | null
  expiryDate?: string | null
}

/** A service that was written off with a card. */
export interface CardServiceUse {
  spuName?: string | null
  verifyUserName?: string | null
  writeOffTime?: string | null
}

/** The same in the asset service's log. */
export interface CardUseLog {
  id?: string
  serviceName?: string | null
  staffName?: string | null
  /** The shop. */
  serviceProviderName?: string | null
  createdTime?: string | null
}

/** Where a card can be used; `otherText` stands for the rest. */
export const heldCardAcceptingShopsText = (scope: Code | null | undefined, otherText: string): string =>
  ({ 1: '通用', 2: '联营', 3: '销售门店' })[String(scope)] ?? otherText

/** What is left on a period card, in days where the back end counts them. */
const daysLeftText = ({ endTime, remainTime }: UserCardRecord) => (endTime ? (remainTime ?? endTime) : '永久')

/**
 * What is left on a card, with its name, as far as it is known: the same on every page. The asset service knows how a card is
 * counted; its kind says the same.
 */
export function cardBalance(
  card?: UserCardRecord,
  info?: CardTotalsAndExpiry,
): { label?: string; left?: Code } {
  const category = info?.assetCategory ?? (card && { 1: 200, 2: 201, 3: 202 }[card.cardType])
  if (isEmpty(category)) return {}
  if (is(category, 200)) return { label: '卡内余额', left: card && (card.remainAmount || 0) }
  if (is(category, 201)) return { label: '剩余天数', left: card && daysLeftText(card) }
  return { label: '剩余次数', left: card && (card.remainNum || 0) }
}

/** A card in a question, with what its holder would lose. */
export function describeCard(card: UserCardRecord): string {
  const { label, left } = cardBalance(card)
  const amount = is(card.cardType, 1) ? `￥${left}` : left
  return joinWithCommas(card.nickName, `“${card.cardName}”`, label && `${label} ${amount}`)
}

/** A use of a card in words. */
export interface CardUseView {
  service?: string | null
  tag?: string
  facts: Record<string, string | null | undefined>
}

export const toCardUseView = ({ spuName, verifyUserName, writeOffTime }: CardServiceUse): CardUseView => ({
  service: spuName,
  facts: { '核销店员: ': verifyUserName, '核销时间: ': writeOffTime },
})

export const cardUseLogToView = ({
  serviceName,
  staffName,
  serviceProviderName: shop,
  createdTime,
}: CardUseLog): CardUseView => ({
  service: serviceName,
  tag: '到店核销',
  facts: {
    '核销店员：': (staffName ?? '') + (shop ? `(${shop})` : ''),
    '核销时间：': createdTime || '已生效',
  },
})
