import type { Code } from '@/common/codes'

/** A customer of the mall. */
export interface Customer {
  id: string
  userCode?: Code | null
  nickName?: string | null
  headimgUrl?: string | null
  phone?: string | null
  /** 1 male, 2 female. */
  sex?: Code | null
  birthday?: string | null
  email?: string | null
  /** The kind of app that the customer registered with. */
  appType?: Code | null
  country?: string | null
  province?: string | null
  city?: string | null
  loginCount?: Code | null
  createTime?: string | null
  tags?: { name: string }[] | null
  /** The balance of points. */
  point?: Code | null
}

/** One of the kinds that lists sort customers by. */
export interface CustomerCategory {
  name: string
  value: Code
}

/** A customer of the searchable list, with what he has bought and what is on his cards. */
export interface ListedCustomer extends Customer {
  totalPayAmount?: Code | null
  orderCount?: Code | null
  /** The average amount of an order. */
  unitPrice?: Code | null
  /** The balance of the cards with money on them, and the number of the others. */
  cardAmount?: Code | null
  cardCount?: Code | null
}

/** A customer in figures. Without an `endTime` a card or a level lasts for good. */
export interface CustomerAssetsAndPurchases {
  asset?: {
    balance?: Code | null
    commission?: Code | null
    cardNum?: Code | null
    cardBalance?: Code | null
  } | null
  /** What he has bought; the back end spells it so. */
  comsume?: {
    count?: Code | null
    amount?: Code | null
    firstCategoryStat?: { categoryName: string; amount?: Code | null }[] | null
  } | null
  cards?:
    { cardName?: string; balance?: Code | null; startTime?: string | null; endTime?: string | null }[] | null
  levelRecords?: { levelName?: string; endTime?: string | null }[] | null
}

/** What the shop changes about a customer: only the fields that are sent. */
export interface CustomerChanges {
  id?: string
  /** The picture and the name, which the customer's record calls otherwise. */
  headerUrl?: string
  name?: string
  sex?: '1' | '2'
  birthday?: string
  province?: string
  city?: string
  area?: string
}
