import { isPositiveMoney, isPositiveWholeNumber } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Type of a benefit of cards and member levels. 1: coupons, 2: points, 3: services, 4: discounts */
export type RisType = 1 | 2 | 3 | 4

export interface CardOrLevelRight {
  /** Id of the coupon, service or product. -1: all goods */
  rightId?: Code | null
  rightName?: string | null
  num?: Code | null
  /**
   * Discount in tenths of the usual price, e.g. 9.5 for 5 % off. For single goods of a card, `discountType` contains the unit.
   */
  discount?: Code | null
  discountType?: Code | null
  /** Lowest price of the product. */
  priceDown?: Code | null
}

export interface RightGroup {
  /** Id of the `RightsDefinition` with the same type. */
  id?: string
  risType: RisType
  /** When the customer gets the benefit. 1: once, immediately, 2: every month, 3: permanently. Only used for member levels. */
  giveType?: Code | null
  rights?: CardOrLevelRight[] | null
}

/** Units of discounts on single goods, by `discountType`. The first unit is the default. */
export const discountTypes = [
  { value: 1, label: '%' },
  { value: 2, label: '元' },
]

/** Whether the benefits are a single discount on all goods. The id for all goods is -1, but some responses leave it out. */
export const isOnlyDiscountOnAllGoods = (rights: readonly CardOrLevelRight[]): boolean =>
  rights.length === 1 && is(rights[0]!.rightId ?? -1, -1)

/** Returns the default if a quantity or discount is empty or 0. */
export const nonZeroOrDefault = (
  value: Code | null | undefined,
  defaultValue: Code,
): Code | null | undefined => (Number(value ?? 0) === 0 ? defaultValue : value)

const isEmptyOrZero = (value: Code | null | undefined) => Number(value ?? 0) === 0

export const isCountValidOrEmpty = ({ num }: CardOrLevelRight): boolean =>
  isEmptyOrZero(num) || isPositiveWholeNumber(num)

/**
 * Whether a discount in tenths of the usual price is valid or empty. 9.5 is 5 % off, 10 is the full price. For 5 % off, some users
 * enter 0.95 by mistake, so values below 1 are refused.
 */
export const isDiscountValidOrEmpty = ({ discount }: Pick<CardOrLevelRight, 'discount'>): boolean =>
  isEmptyOrZero(discount) || (isPositiveMoney(discount) && Number(discount) >= 1 && Number(discount) <= 10)

/** Error text for discounts that `isDiscountValidOrEmpty` refuses. */
export const discountErrorText = '请输入1-10的折扣'

/** Removes the name of a benefit, because requests don't contain names. */
export const withoutRightName = (right: CardOrLevelRight): CardOrLevelRight => ({
  ...right,
  rightName: undefined,
})
