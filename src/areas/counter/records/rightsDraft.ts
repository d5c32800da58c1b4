import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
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

/** What a card brings its buyer, as the editor has it. */
export interface RightsDraft {
  coupons: CardGift[]
  points: CardRight
  services: CardGift[]
  /** 0 is one discount for all goods, 1 one for each of some goods. */
  discountFor: 0 | 1
  forAll: CardRight
  goods: DiscountedGoods[]
}

/** The stored rights for the form. */
export function rightsOf(ris: readonly RightGroup[]): RightsDraft {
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
    forAll: forAll ?? { rightId: -1, num: null, discount: '' },
    goods: forAll
      ? []
      : discounts.map((right) => ({
          value: String(right.rightId),
          name: right.rightName ?? '',
          priceDown: right.priceDown,
          discount: right.discount,
          discountType: right.discountType,
          right,
        })),
  }
}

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

const discountsIn = ({ discountFor, forAll, goods }: RightsDraft) =>
  discountFor ? goods.map(goodsRight) : [nameless({ ...forAll, discount: orUsual(forAll.discount, 10) })]

/** The rights as the back end stores them: of a card that holds money four groups, of another one its services. */
export function risOf(
  rights: RightsDraft,
  { cardType, ris }: Pick<CardOption, 'cardType' | 'ris'>,
  definitions: readonly RightsDefinition[],
): RightGroup[] {
  const group = (risType: RisType, granted: CardRight[]): RightGroup => ({
    id:
      definitions.find(({ type }) => is(type, risType))?.id ??
      ris?.find((stored) => is(stored.risType, risType))?.id,
    risType,
    rights: granted,
  })
  const services = group(3, rights.services.map(giftRight))
  if (!is(cardType, 1)) return [services]
  return [
    group(1, rights.coupons.map(giftRight)),
    group(2, [nameless(rights.points)]),
    services,
    group(4, discountsIn(rights)),
  ]
}
