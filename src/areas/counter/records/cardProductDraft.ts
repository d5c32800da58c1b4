import { accAdd, accMul, validateAmount, isAtMost, isPositiveWholeNumber } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { fillMissingFields } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import type { RightsDefinition } from '../api/cardProducts'
import { areDiscountsValidOrEmpty, discountFields } from './discountsDraft'
import type { CardProduct } from './memberCard'
import { isCountValidOrEmpty } from './rights'
import { toCardRightsPayload, toCardRightsDraft } from './rightsDraft'
import type { CardRightsDraft } from './rightsDraft'

/** A card as the editor has it: the record, with a field for each thing that the form asks for. */
export interface CardProductDraft extends Omit<CardProduct, 'id' | 'icon'> {
  id?: string
  icon: string[]
  /** The number of days that the card is good for, and the day that it is good until; each waits while the other counts. */
  effectiveValue: Code
  effectiveDate: string
  isLimited: 0 | 1
  num: Code
  distributionFlag: 'true' | 'false'
  rights: CardRightsDraft
}

/** How the user's changes go into what a colleague has changed meanwhile. */
export const cardMergeRules: MergeRules = {
  together: [
    ['effectiveType', 'effectiveValue', 'effectiveDate'],
    ['isLimited', 'num'],
    ['distributionFlag', 'distributionId', 'distributionName'],
    discountFields,
  ],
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

/** A stored card for the form. */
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

const validateBalanceCard = ({ giveAmount, rights: { points, discounts } }: CardProductDraft) => ({
  giveAmount: validateAmount(giveAmount),
  points: !isCountValidOrEmpty(points) && '请输入赠送积分',
  // On some goods it can be one in percent, or in yuan.
  discounts: !areDiscountsValidOrEmpty(discounts, Infinity) && '请输入正确的折扣',
})

/** What keeps the card from being saved, in the order in which the user is told. */
export const validateCardProduct = (card: CardProductDraft): FieldErrors => ({
  name: !card.name && '请填写卡名称',
  icon: !card.icon.length && '请上传图片',
  amount: validateAmount(card.amount, '请填写金额'),
  balance: validateAmount(card.balance, '请填写卡内余额'),
  ...(is(card.cardType, 1) && validateBalanceCard(card)),
  services: !is(card.cardType, 1) && !card.rights.services.length && '服务项必传!',
  // Without them the card would be stored as one without end, or without limit.
  effectiveValue:
    is(card.effectiveType, 2) && !isPositiveWholeNumber(card.effectiveValue) && '请填写有效天数',
  effectiveDate: is(card.effectiveType, 3) && !card.effectiveDate && '请选择生效日期',
  num: card.isLimited === 1 && !isPositiveWholeNumber(card.num) && '请填写限制数量',
})

/** Something on top of the price is usual, as much again and more is not. */
export function cardBalanceDoubt({
  cardType,
  amount,
  balance,
  giveAmount,
}: CardProductDraft): string | false {
  const worth = accAdd(balance, is(cardType, 1) ? giveAmount : 0)
  return !isAtMost(worth, accMul(amount, 2)) && `售价${amount}元的卡内有${worth}元`
}

/** The card as the back end stores it. The draft stays as it is, so that a refused one can be sent again. */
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
