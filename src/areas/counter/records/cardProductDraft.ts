import {
  accAdd,
  accMul,
  validateAmount,
  isAtMost,
  isPositiveMoney,
  isPositiveWholeNumber,
} from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { fillMissingFields } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import type { RightsDefinition } from '../api/cardProducts'
import { areDiscountsValidOrEmpty, discountFields, isDiscountUnchanged } from './discountsDraft'
import type { DiscountedGoods } from './discountsDraft'
import type { CardProduct } from './memberCard'
import { discountErrorText, isCountValidOrEmpty } from './rights'
import { toCardRightsPayload, toCardRightsDraft } from './rightsDraft'
import type { CardRightsDraft } from './rightsDraft'

/** Card product with the data that the user edits in the form. */
export interface CardProductDraft extends Omit<CardProduct, 'id' | 'icon'> {
  id?: string
  icon: string[]
  /** Number of days that the card is valid. Only used with `effectiveType` 2. */
  effectiveValue: Code
  effectiveDate: string
  isLimited: 0 | 1
  num: Code
  distributionFlag: 'true' | 'false'
  rights: CardRightsDraft
}

/**
 * Rules for merging the user's changes with changes that a colleague has saved in the meantime. The values within a group of
 * `together` are never mixed.
 */
export const cardMergeRules: MergeRules = {
  together: [
    ['amount', 'balance', 'giveAmount'],
    ['effectiveType', 'effectiveValue', 'effectiveDate'],
    ['isLimited', 'num'],
    ['distributionFlag', 'distributionId', 'distributionName'],
    discountFields,
  ],
  related: [['amount', 'balance', 'giveAmount', 'coupons', 'points', 'services', 'discounts']],
}

const blankCard = {
  name: '',
  amount: '',
  balance: '',
  cardType: 1,
  giveAmount: '',
  effectiveType: 1,
  onlineBuy: 0,
  scope: 1,
  distributionId: '',
  distributionName: '',
  commissionBase: '',
  descrition: '',
  sort: '',
} satisfies Omit<CardProduct, 'id'>

export const newCardProduct = (): CardProductDraft => ({
  ...toCardProductDraft(blankCard),
  effectiveType: 2,
  effectiveValue: 30,
  scope: 3,
})

export function toCardProductDraft(card: Omit<CardProduct, 'id'> & { id?: string }): CardProductDraft {
  const { effectiveType, effectiveValue, num, distributionFlag, icon } = card
  const isLimited = Number(num) > 0
  return {
    ...fillMissingFields<Omit<CardProduct, 'id'>>(card, blankCard),
    icon: icon ? [icon] : [],
    effectiveValue: (is(effectiveType, 2) && effectiveValue) || '',
    effectiveDate: is(effectiveType, 3) ? String(effectiveValue ?? '') : '',
    isLimited: isLimited ? 1 : 0,
    num: (isLimited && num) || '',
    distributionFlag: isOn(distributionFlag) || is(distributionFlag, 'true') ? 'true' : 'false',
    rights: toCardRightsDraft(card.ris ?? []),
  }
}

/**
 * Whether the discount for single goods is valid. It can also be an amount in yuan (`discountType` 2), so it has no upper limit and
 * no default.
 */
const isGoodsDiscountValid = ({ discount, discountType }: DiscountedGoods) =>
  isPositiveMoney(discount) && (is(discountType, 2) || Number(discount) >= 1)

const validateBalanceCard = (
  { giveAmount, rights: { points, discounts } }: CardProductDraft,
  before?: CardProductDraft,
) => ({
  giveAmount: validateAmount(giveAmount),
  points: !isCountValidOrEmpty(points) && '请输入赠送积分',
  discounts: discounts.discountFor
    ? !discounts.goods.every((one) => isGoodsDiscountValid(one) || isDiscountUnchanged(one)) &&
      '请输入正确的折扣'
    : !areDiscountsValidOrEmpty(discounts, before?.rights.discounts) && discountErrorText,
})

/** Returns the errors in the order of the form. `before` is the card product as it was when the form opened. */
export const validateCardProduct = (card: CardProductDraft, before?: CardProductDraft): FieldErrors => ({
  name: !card.name && '请填写卡名称',
  icon: !card.icon.length && '请上传图片',
  amount: validateAmount(card.amount, '请填写金额'),
  balance: validateAmount(card.balance, '请填写卡内余额'),
  ...(is(card.cardType, 1) && validateBalanceCard(card, before)),
  services: !is(card.cardType, 1) && !card.rights.services.length && '服务项必传!',
  // These fields must not be empty. Otherwise the card would be saved as valid forever or without a limit.
  effectiveValue:
    is(card.effectiveType, 2) && !isPositiveWholeNumber(card.effectiveValue) && '请填写有效天数',
  effectiveDate: is(card.effectiveType, 3) && !card.effectiveDate && '请选择生效日期',
  num: card.isLimited === 1 && !isPositiveWholeNumber(card.num) && '请填写限制数量',
})

/**
 * Returns a warning if the balance of a card is suspicious: if the card contains more than twice its price, because bonuses are
 * usually smaller, or if there is a bonus although the balance is already higher than the price. The bonus may then be counted
 * twice.
 */
export function cardBalanceDoubt({
  cardType,
  amount,
  balance,
  giveAmount,
}: CardProductDraft): string | false {
  const bonus = is(cardType, 1) ? giveAmount : 0
  const worth = accAdd(balance, bonus)
  const isBonusInBalance = isPositiveMoney(bonus) && !isAtMost(balance, amount)
  return (isBonusInBalance || !isAtMost(worth, accMul(amount, 2))) && `售价${amount}元的卡内有${worth}元`
}

/** Converts the form's data to the format of the back end. The draft isn't changed, so it can be sent again after an error. */
export function toCardProductPayload(
  draft: CardProductDraft,
  definitions: readonly RightsDefinition[],
): Omit<CardProduct, 'id'> & { id?: string } {
  const { isLimited, rights, ...card } = draft
  const isUntilDay = is(card.effectiveType, 3)
  return {
    ...card,
    icon: card.icon[0] ?? '',
    giveAmount: is(card.cardType, 1) ? card.giveAmount : 0,
    effectiveValue: is(card.effectiveType, 1) ? '-1' : isUntilDay ? card.effectiveDate : card.effectiveValue,
    effectiveDate: isUntilDay ? card.effectiveDate : '',
    num: isLimited ? card.num : '-1',
    distributionId: card.distributionFlag === 'true' ? card.distributionId : '',
    ris: toCardRightsPayload(rights, card, definitions),
  }
}
