import type { Code } from '@/common/codes'
import { isUnchanged } from '@/common/compare'
import {
  isDiscountValidOrEmpty,
  isOnlyDiscountOnAllGoods,
  withoutRightName,
  nonZeroOrDefault,
} from './rights'
import type { CardOrLevelRight } from './rights'

export interface DiscountedGoods {
  value: string
  name: string
  priceDown?: Code | null
  discount?: Code | null
  discountType?: Code | null
  /** Stored version of the discount. Undefined for goods that the user has just added. */
  right?: CardOrLevelRight
}

/** Discounts of a card or a member level as they are edited in the form. */
export interface DiscountsDraft {
  /** 0: one discount for all goods, 1: separate discounts for single goods */
  discountFor: 0 | 1
  forAll: CardOrLevelRight
  goods: DiscountedGoods[]
}

/** Fields that belong together. If two users edit these fields at the same time, all values come from the same user. */
export const discountFields = ['discountFor', 'forAll', 'goods'] as const satisfies (keyof DiscountsDraft)[]

export function toDiscountsDraft(rights: readonly CardOrLevelRight[]): DiscountsDraft {
  const [first] = rights
  if (first && isOnlyDiscountOnAllGoods(rights))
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

/** Whether the user has changed neither the discount of a product nor its unit. */
export const isDiscountUnchanged = ({ discount, discountType, right }: DiscountedGoods): boolean =>
  right !== undefined &&
  isUnchanged(right.discount, discount) &&
  isUnchanged(right.discountType, discountType)

/**
 * Whether the entered discounts are valid or empty. Stored discounts are accepted even if they are invalid, unless the user changes
 * them. `before` contains the discounts as they were when the form opened.
 */
export const areDiscountsValidOrEmpty = (
  { discountFor, forAll, goods }: DiscountsDraft,
  before?: DiscountsDraft,
): boolean =>
  discountFor
    ? goods.every((one) => isDiscountValidOrEmpty(one) || isDiscountUnchanged(one))
    : isDiscountValidOrEmpty(forAll) || isUnchanged(before?.forAll.discount, forAll.discount)

const toGoodsDiscount = (goods: DiscountedGoods) =>
  withoutRightName({
    ...goods.right,
    rightId: goods.value,
    num: null,
    discount: isDiscountUnchanged(goods) ? goods.discount : nonZeroOrDefault(goods.discount, 10),
    discountType: goods.discountType,
  })

export const toDiscountsPayload = ({ discountFor, forAll, goods }: DiscountsDraft): CardOrLevelRight[] =>
  discountFor
    ? goods.map(toGoodsDiscount)
    : [withoutRightName({ ...forAll, discount: nonZeroOrDefault(forAll.discount, 10) })]
