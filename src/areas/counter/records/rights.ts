import { isPositiveMoney, isPositiveWholeNumber } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** What cards and member levels bring: 1 coupons, 2 points, 3 services, 4 discounts. */
export type RisType = 1 | 2 | 3 | 4

export interface CardOrLevelRight {
  /** Of the coupon, the service or the goods; -1 stands for all goods. */
  rightId?: Code | null
  rightName?: string | null
  num?: Code | null
  /** In tenths of the price. */
  discount?: Code | null
  discountType?: Code | null
  /** Of the goods. */
  priceDown?: Code | null
}

export interface RightGroup {
  /** That of the definition with the same `type`. */
  id?: string
  risType: RisType
  /** 1 at once, 2 every month, 3 always. Cards are sent without it. */
  giveType?: Code | null
  rights?: CardOrLevelRight[] | null
}

/** What a discount on some goods is counted in, by its `discountType`; the first is the usual one. */
export const discountTypes = [
  { value: 1, label: '%' },
  { value: 2, label: '元' },
]

/** Whether they are one discount on all goods. Not every answer has the -1 that stands for them. */
export const isDiscountOnAllGoods = (rights: readonly CardOrLevelRight[]): boolean =>
  rights.length === 1 && is(rights[0]!.rightId ?? -1, -1)

/** A count or a discount that was left open, or at zero, is the usual one. */
export const nonZeroOrDefault = (
  value: Code | null | undefined,
  defaultValue: Code,
): Code | null | undefined => (Number(value ?? 0) === 0 ? defaultValue : value)

const isEmptyOrZero = (value: Code | null | undefined) => Number(value ?? 0) === 0

export const isCountValidOrEmpty = ({ num }: CardOrLevelRight): boolean =>
  isEmptyOrZero(num) || isPositiveWholeNumber(num)

/** Whether a discount leaves something to pay. In tenths of the price it is no more than all of it. */
export const isDiscountValidOrEmpty = ({ discount }: Pick<CardOrLevelRight, 'discount'>, max = 10): boolean =>
  isEmptyOrZero(discount) || (isPositiveMoney(discount) && Number(discount) <= max)

/** Only answers have names. */
export const withoutRightName = (right: CardOrLevelRight): CardOrLevelRight => ({
  ...right,
  rightName: undefined,
})
