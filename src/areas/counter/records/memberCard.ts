import type { Code } from '@/common/codes'
import type { RightGroup } from './rights'

/** 1: stored value, 2: valid for a period, 3: valid for a number of uses */
export type CardType = 1 | 2 | 3

export const cardTypeNames = { 1: '充值卡', 2: '周期卡', 3: '次卡' } as const satisfies Record<
  CardType,
  string
>

export const cardTypeOptions = ([1, 2, 3] as const).map((value) => ({ value, label: cardTypeNames[value] }))

/** Card that a shop sells. */
export interface CardProduct {
  id: string
  shopId?: string
  name: string
  cardType: CardType
  icon?: string | null
  /** Price of the card. */
  amount?: Code | null
  /** Balance of a new card. `giveAmount` is added as a bonus. */
  balance?: Code | null
  giveAmount?: Code | null
  /** 1: valid forever, 2: for a number of days, 3: until a date. `effectiveValue` contains the days or the date. */
  effectiveType?: Code
  effectiveValue?: Code | null
  /** End date of the card. Only set with `effectiveType` 3, where `effectiveValue` contains the same date. */
  effectiveDate?: string | null
  onlineBuy?: Code
  /**
   * Shops that accept the card. 1: all shops, 2: partners of the platform, 3: only the shop that sold the card, 4: also partners
   * of this shop
   */
  scope?: Code
  /** Maximum number of cards to issue. -1: unlimited */
  num?: Code | null
  distributionFlag?: Code | boolean | null
  distributionId?: string | null
  distributionName?: string | null
  commissionBase?: Code | null
  /** Description of the card. The back end misspells the name. */
  descrition?: string | null
  sort?: Code | null
  /** 1: valid, -1: void */
  status?: Code
  salesCount?: number | null
  ris?: RightGroup[] | null
}
