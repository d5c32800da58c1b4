import type { Code } from '@/common/codes'

/** What a shop and another one owe each other for a month. */
export interface CrossBill {
  /** The other shop. */
  tShopName?: string | null
  receiveAmount?: Code | null
  copeAmount?: Code | null
  /** What they have agreed on. */
  amount?: Code | null
  /** 0 until they have settled it. */
  status?: Code | null
}

/** A recharge card of one shop that was used in another. */
export interface CrossCardUse {
  id: string
  /** Where it was used. */
  sShopName?: string | null
  /** Who settles it. */
  tShopName?: string | null
  cardName?: string | null
  amount?: Code | null
  orderDetail?: string | null
  status?: Code | null
  buyTime?: string | null
}

const states = new Map<unknown, string>([
  [0, '未出账'],
  [1, '已出账'],
  [2, '已结清'],
])

/** Only numbers count: codes that come as texts are kept for later, like all others. */
export const stateOf = ({ status }: CrossCardUse) => states.get(status) ?? '预留状态'
