import { singleShopId } from '@/api/chosenShop'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'
import type { CardProduct, CardType } from './memberCard'

/** Card that a customer has. */
export interface UserCardRecord {
  id: string
  /** Id of the card product, which is the same for all customers with this type of card. */
  cardId: string
  cardName: string
  cardType: CardType
  /** 1: valid, -1: void */
  status: Code
  userId: string
  nickName?: string | null
  phone?: string | null
  headimgUrl?: string | null
  /** Only returned when the counter requests a customer's cards. */
  userInfo?: { realName?: string | null; nickName?: string | null } | null
  amount?: Code | null
  remainAmount?: Code | null
  /** Total amount that was paid onto the card. */
  totalRechargeAmount?: Code | null
  /** Remaining validity in days. */
  remainTime?: Code | null
  remainNum?: Code | null
  startTime?: string | null
  /** Empty if the card is valid forever. */
  endTime?: string | null
  scope?: Code | null
  /** Id of the shop that sold the card. */
  shopId?: string | null
  shopName?: string | null
  createTime?: string | null
  /** Number of services used with the card. `consumPrice` is the total amount spent. */
  consumeTimes?: Code | null
  consumPrice?: Code | null
}

export const cardNameWithBalance = ({ cardName, remainAmount }: UserCardRecord): string =>
  `${cardName}（余额 ${Number(remainAmount) ? remainAmount : '0 '}）`

/**
 * Returns whether the current shop has sold the card. Only this shop can recharge, replace or void the card.
 * Also returns true if several shops are selected. In this case, the user is asked to select one of them first.
 */
export function isSoldByCurrentShop({ shopId }: Pick<UserCardRecord, 'shopId'>): boolean {
  const here = singleShopId()
  return !here || !shopId || is(here, shopId)
}

export interface ServiceRight {
  /** Id of this service on the customer's card. Needed to redeem the service. Some back ends don't send it. */
  id?: string
  /** Id of the service. */
  rightId: string
  rightName?: string | null
  /** Remaining uses. -1: unlimited */
  num?: Code | null
  used?: Code | null
}

export interface CouponRight {
  rightName?: string | null
  /** Number of coupons that came with the card, including used ones. */
  num?: Code | null
  used?: Code | null
}

export interface DiscountRight {
  /**
   * Id of the discounted product. -1: all goods, with separate discounts for services (`serviceGoodsDiscount`) and coupon packs
   * (`benefitCardDiscount`)
   */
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
  /** The card product as it was when the card was issued. */
  card?: Partial<Pick<CardProduct, 'name' | 'amount' | 'balance' | 'giveAmount' | 'scope'>> | null
  serviceRights?: ServiceRight[] | null
  couponRights?: CouponRight[] | null
  discountRights?: DiscountRight[] | null
}

export interface CardTotalsAndExpiry {
  uid?: string | null
  /** What the card contains. 200: money, 201: days, all others: number of uses */
  assetCategory?: Code | null
  /** Amount that was paid onto the card. `bound` is the bonus, `current` the spent amount. */
  total?: Code | null
  bound?: Code | null
  current?: Code | null
  createdTime?: string | null
  expiryDate?: string | null
}

/** Service that a customer has redeemed with a card. */
export interface CardServiceUse {
  spuName?: string | null
  verifyUserName?: string | null
  writeOffTime?: string | null
}

/** Redeemed service, as returned by `getUserCardUseRecord`. */
export interface CardUseLog {
  id?: string
  serviceName?: string | null
  staffName?: string | null
  /** Name of the shop. */
  serviceProviderName?: string | null
  createdTime?: string | null
}

/** Returns a text for the shops that accept a card. `otherText` is used if `scope` isn't 1, 2 or 3. */
export const heldCardAcceptingShopsText = (scope: Code | null | undefined, otherText: string): string =>
  ({ 1: '通用', 2: '联营', 3: '销售门店' })[String(scope)] ?? otherText

/** Returns the remaining days of a card, or its end date if the back end doesn't count the days. */
const daysLeftText = ({ endTime, remainTime }: UserCardRecord) => (endTime ? (remainTime ?? endTime) : '永久')

/**
 * Returns what is left on a card (money, days or uses), with a label. The type of the card is read from `info` or, if missing,
 * from `card`.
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

/** Describes a card by owner, name and balance, for confirmation questions. */
export function describeCard(card: UserCardRecord): string {
  const { label, left } = cardBalance(card)
  const amount = is(card.cardType, 1) ? `￥${left}` : left
  return joinWithCommas(card.nickName, `“${card.cardName}”`, label && `${label} ${amount}`)
}

/** Texts that are displayed for one use of a card. */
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
