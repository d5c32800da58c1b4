import type { Code } from '@/common/codes'
import type { RightGroup } from './rights'

/** 1 holds money, 2 is good for a period, 3 for a number of uses. */
export type CardType = 1 | 2 | 3

export const cardTypeNames: Record<CardType, string> = { 1: '充值卡', 2: '周期卡', 3: '次卡' }

export const cardTypeOptions = ([1, 2, 3] as const).map((value) => ({ value, label: cardTypeNames[value] }))

/** A card as the shop offers it. */
export interface CardProduct {
  id: string
  shopId?: string
  name: string
  cardType: CardType
  icon?: string | null
  /** What it costs. */
  amount?: Code | null
  /** What is on it when it is new, and what comes on top of that. */
  balance?: Code | null
  giveAmount?: Code | null
  /** 1 is without end, 2 a number of days, 3 up to a date; which one stands in `effectiveValue`. */
  effectiveType?: Code
  effectiveValue?: Code | null
  /** The date once more. */
  effectiveDate?: string | null
  onlineBuy?: Code
  /** Where it can be used: 1 in all shops, 2 in those of the platform, 3 where it was sold, 4 in partner shops. */
  scope?: Code
  /** How many may be issued; -1 is without limit. */
  num?: Code | null
  distributionFlag?: Code | boolean | null
  distributionId?: string | null
  distributionName?: string | null
  commissionBase?: Code | null
  /** The back end spells it so. */
  descrition?: string | null
  sort?: Code | null
  /** 1 is valid, -1 void. */
  status?: Code
  salesCount?: number | null
  ris?: RightGroup[] | null
}
