import type { Code } from '@/common/codes'

export interface Customer {
  id: string
  userCode?: Code | null
  nickName?: string | null
  headimgUrl?: string | null
  phone?: string | null
  /** 1: male, 2: female. */
  sex?: Code | null
  birthday?: string | null
  email?: string | null
  /**
   * App in which the customer registered. Lists return a code (1: mini program, 2: official account), `getUserInfo` returns the
   * app's name.
   */
  appType?: Code | null
  country?: string | null
  province?: string | null
  city?: string | null
  loginCount?: Code | null
  createTime?: string | null
  tags?: { name: string }[] | null
  /** Current number of points. */
  point?: Code | null
}

/** A category of customers, e.g. customers with purchases. Customer lists have a tab for each category. */
export interface CustomerCategory {
  name: string
  value: Code
}

/** A customer in the searchable list, with totals of purchases and cards. */
export interface ListedCustomer extends Customer {
  totalPayAmount?: Code | null
  orderCount?: Code | null
  /** Average amount per order. */
  unitPrice?: Code | null
  /** Total balance of the customer's stored-value cards. */
  cardAmount?: Code | null
  cardCount?: Code | null
}

/** Summary of a customer's assets, purchases, cards and levels. Cards and levels without an `endTime` never expire. */
export interface CustomerAssetsAndPurchases {
  asset?: {
    balance?: Code | null
    commission?: Code | null
    cardNum?: Code | null
    cardBalance?: Code | null
  } | null
  /** Totals of the customer's purchases. The back end misspells the field name. */
  comsume?: {
    count?: Code | null
    amount?: Code | null
    firstCategoryStat?: { categoryName: string; amount?: Code | null }[] | null
  } | null
  cards?:
    { cardName?: string; balance?: Code | null; startTime?: string | null; endTime?: string | null }[] | null
  levelRecords?: { levelName?: string; endTime?: string | null }[] | null
}

/**
 * Changes to a customer's data. Missing fields stay unchanged. In responses, `name` is called `nickName`, and `headerUrl` is
 * called `headimgUrl`.
 */
export interface CustomerChanges {
  id?: string
  /** Address of the avatar. */
  headerUrl?: string
  name?: string
  sex?: '1' | '2'
  birthday?: string
  province?: string
  city?: string
  area?: string
}
