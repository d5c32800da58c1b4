import type { Code } from '@/common/codes'

/** A rank that members of a shop can have, and what it brings them. */
export interface MemberLevel {
  id: string
  shopId?: string
  name: string
  /** A larger one is a higher level. */
  weights?: Code | null
  /** Whoever has paid so much onto cards, or spent so much, rises to it; null where that way is closed. */
  rechargeAmount?: Code | null
  consumeAmount?: Code | null
  /** 3 by recharges, 4 by spending, 5 by either. */
  upgradeType?: Code | null
  /** -1 is for good. */
  period?: Code
  /** The members who have it now. */
  num?: Code | null
  ris?: LevelRights[] | null
}

/** Rights of one kind, given on one occasion. */
export interface LevelRights {
  /** The kind of right, as the back end keeps it. */
  id: string
  /** 1 with the rise to the level, 2 every month, 3 always. */
  giveType: Code
  /** 1 coupons, 2 points, 4 a discount. */
  risType: Code
  rights?: LevelRight[] | null
}

export interface LevelRight {
  /** The coupon; for a discount the goods, or -1 for all. */
  rightId?: Code | null
  rightName?: string | null
  /** So many points. */
  num?: Code | null
  /** In tenths of the price: 8 is to pay eight tenths. */
  discount?: Code | null
}
