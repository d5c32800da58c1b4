import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { fillGaps } from '@/common/json'
import type { RightsDefinition } from '../api/cardOptions'
import type { CardOption, CardRight, RightGroup, RisType } from './memberCard'

/** A coupon or a service of the card, and how many of it. */
export interface CardGift {
  value: string
  label: string
  rightId: string
  num: Code
  /** As it is stored. */
  right?: CardRight
}

/** Goods that have a discount of their own. */
export interface DiscountedGoods {
  value: string
  name: string
  priceDown?: Code | null
  discount?: Code | null
  discountType?: Code | null
  right?: CardRight
}

/** What the card brings its buyer. */
interface CardRights {
  coupons: CardGift[]
  points: CardRight
  services: CardGift[]
  /** 0 is one discount for all goods, 1 one for each of some goods. */
  discountFor: 0 | 1
  forAll: CardRight
  goods: DiscountedGoods[]
}

/** A card as the editor has it: the record, with a field for each thing that the form asks for. */
export interface CardOptionDraft extends Omit<CardOption, 'id' | 'icon'> {
  id?: string
  icon: string[]
  /** The number of days that the card is good for, and the day that it is good until; each waits while the other counts. */
  effectiveValue: Code
  effectiveDate: string
  isLimited: 0 | 1
  num: Code
  distributionFlag: 'true' | 'false'
  rights: CardRights
}

const blank = {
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
} satisfies Omit<CardOption, 'id'>

export const newCard = (): CardOptionDraft => ({
  ...draftOf(blank),
  effectiveType: 2,
  effectiveValue: 30,
  scope: 3,
})

/** A stored card for the form. */
export function draftOf(card: Omit<CardOption, 'id'> & { id?: string }): CardOptionDraft {
  const { effectiveType, effectiveValue, num, distributionFlag, icon } = card
  const isLimited = Number(num) > 0
  return {
    ...fillGaps<Omit<CardOption, 'id'>>(card, blank),
    icon: icon ? [icon] : [],
    effectiveValue: (is(effectiveType, 2) && effectiveValue) || '',
    effectiveDate: is(effectiveType, 3) ? String(effectiveValue ?? '') : '',
    isLimited: isLimited ? 1 : 0,
    num: (isLimited && num) || '',
    distributionFlag: isOn(distributionFlag) || is(distributionFlag, 'true') ? 'true' : 'false',
    rights: rightsOf(card.ris ?? []),
  }
}

function rightsOf(ris: readonly RightGroup[]): CardRights {
  // Answers don't always say how rights are given, and what the form leaves out goes with the next save.
  const stored = (type: RisType) =>
    ris.filter(({ risType }) => is(risType, type)).flatMap(({ rights }) => rights ?? [])
  const gifts = (type: RisType) =>
    stored(type).map((right): CardGift => {
      const rightId = String(right.rightId)
      return { value: rightId, label: right.rightName ?? '', rightId, num: right.num ?? '', right }
    })
  const discounts = stored(4)
  const forAll = discounts.length === 1 && is(discounts[0]!.rightId, -1) ? discounts[0] : undefined
  return {
    coupons: gifts(1),
    points: stored(2)[0] ?? { num: '' },
    services: gifts(3),
    discountFor: forAll ? 0 : 1,
    forAll: forAll ?? { rightId: -1, num: null, discount: 0 },
    goods: forAll
      ? []
      : discounts.map((right) => ({
          value: String(right.rightId),
          name: right.rightName ?? '',
          discount: right.discount,
          discountType: right.discountType,
          right,
        })),
  }
}

const isPositive = (value: unknown) => Number(value) > 0

/** What keeps the card from being saved, in the order in which the user is told. */
export const missingIn = (card: CardOptionDraft) => ({
  name: !card.name && '请填写卡名称',
  icon: !card.icon.length && '请上传图片',
  amount: isEmpty(card.amount) && '请填写金额',
  balance: isEmpty(card.balance) && '请填写卡内余额',
  services: !is(card.cardType, 1) && !card.rights.services.length && '服务项必传!',
  // Without them the card would be stored as one without end, or without limit.
  effectiveValue: is(card.effectiveType, 2) && !isPositive(card.effectiveValue) && '请填写有效天数',
  effectiveDate: is(card.effectiveType, 3) && !card.effectiveDate && '请选择生效日期',
  num: card.isLimited === 1 && !isPositive(card.num) && '请填写限制数量',
})

/** A count or a discount that was left open, or at zero, is the usual one. */
const orUsual = (value: Code | null | undefined, usual: number) => (Number(value) ? value : usual)

/** Only answers have names. */
const nameless = (right: CardRight): CardRight => ({ ...right, rightName: undefined })

const giftRight = ({ rightId, num, right }: CardGift) =>
  nameless({ ...right, rightId, num: orUsual(num, 1), discount: null, discountType: null })

const goodsRight = ({ value, discount, discountType, right }: DiscountedGoods) =>
  nameless({
    ...right,
    rightId: value,
    num: null,
    discount: orUsual(discount, 10),
    discountType: discountType || 1,
  })

const discountsIn = ({ discountFor, forAll, goods }: CardRights) =>
  discountFor ? goods.map(goodsRight) : [nameless({ ...forAll, discount: orUsual(forAll.discount, 10) })]

/** The card as the back end stores it. The draft stays as it is, so that a refused one can be sent again. */
export function cardToSave(
  draft: CardOptionDraft,
  definitions: readonly RightsDefinition[],
): Omit<CardOption, 'id'> & { id?: string } {
  const { isLimited, rights, ris, ...card } = draft
  const group = (risType: RisType, granted: CardRight[]): RightGroup => ({
    id:
      definitions.find(({ type }) => is(type, risType))?.id ??
      ris?.find((stored) => is(stored.risType, risType))?.id,
    risType,
    rights: granted,
  })
  const served = group(3, rights.services.map(giftRight))
  const holdsMoney = is(card.cardType, 1)
  const isUntilDay = is(card.effectiveType, 3)
  return {
    ...card,
    icon: card.icon[0] ?? '',
    giveAmount: holdsMoney ? card.giveAmount : 0,
    effectiveValue: is(card.effectiveType, 1) ? '-1' : isUntilDay ? card.effectiveDate : card.effectiveValue,
    effectiveDate: isUntilDay ? card.effectiveDate : '',
    num: isLimited ? card.num : '-1',
    ...(card.distributionFlag === 'false' && { distributionId: '', distributionName: '' }),
    ris: holdsMoney
      ? [
          group(1, rights.coupons.map(giftRight)),
          group(2, [nameless(rights.points)]),
          served,
          group(4, discountsIn(rights)),
        ]
      : [served],
  }
}
