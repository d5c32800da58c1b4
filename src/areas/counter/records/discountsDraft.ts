import type { Code } from '@/common/codes'
import { isDiscountValidOrEmpty, isDiscountOnAllGoods, withoutRightName, nonZeroOrDefault } from './rights'
import type { CardOrLevelRight } from './rights'

/** Goods that have a discount of their own. */
export interface DiscountedGoods {
  value: string
  name: string
  priceDown?: Code | null
  discount?: Code | null
  discountType?: Code | null
  /** As it is stored. */
  right?: CardOrLevelRight
}

/** The discounts of a card or a member level, as the editors have them. */
export interface DiscountsDraft {
  /** 0 is one discount for all goods, 1 one for each of some goods. */
  discountFor: 0 | 1
  forAll: CardOrLevelRight
  goods: DiscountedGoods[]
}

/** Fields that mean something only together, for where two people change them at once. */
export const discountFields = ['discountFor', 'forAll', 'goods'] as const satisfies (keyof DiscountsDraft)[]

/** The stored discounts for the form. */
export function toDiscountsDraft(rights: readonly CardOrLevelRight[]): DiscountsDraft {
  const [first] = rights
  if (first && isDiscountOnAllGoods(rights))
    return { discountFor: 0, forAll: { ...first, rightId: first.rightId ?? -1 }, goods: [] }
  return {
    discountFor: 1,
    forAll: { rightId: -1, num: null, discount: '' },
    goods: rights.map((right) => ({
      value: String(right.rightId ?? ''),
      name: right.rightName ?? '',
      priceDown: right.priceDown,
      discount: right.discount,
      discountType: right.discountType,
      right,
    })),
  }
}

/** Those on some goods can be in other units than tenths: `max` is what they can come to. */
export const areDiscountsValidOrEmpty = (
  { discountFor, forAll, goods }: DiscountsDraft,
  max?: number,
): boolean =>
  discountFor ? goods.every((one) => isDiscountValidOrEmpty(one, max)) : isDiscountValidOrEmpty(forAll)

const toGoodsDiscount = ({ value, discount, discountType, right }: DiscountedGoods) =>
  withoutRightName({
    ...right,
    rightId: value,
    num: null,
    discount: nonZeroOrDefault(discount, 10),
    discountType,
  })

/** The discounts as the back end stores them. */
export const toDiscountsPayload = ({ discountFor, forAll, goods }: DiscountsDraft): CardOrLevelRight[] =>
  discountFor
    ? goods.map(toGoodsDiscount)
    : [withoutRightName({ ...forAll, discount: nonZeroOrDefault(forAll.discount, 10) })]
