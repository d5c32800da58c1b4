import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Monthly bill between two shops that accept each other's cards ("joint shops"). */
export interface CrossBill {
  /** Name of the other shop. */
  tShopName?: string | null
  receiveAmount?: Code | null
  copeAmount?: Code | null
  /** Amount to settle: `receiveAmount` minus `copeAmount`. */
  amount?: Code | null
  /** 0: not settled yet. */
  status?: Code | null
}

/**
 * Returns the unsettled amounts between two shops, with their labels on the page. Unknown values are null, e.g. the numbers of
 * orders, which bills don't contain, and the amounts if several bills have the other shop's name.
 */
export function unsettledAmountsWith(otherShopName: string | null | undefined, bills: readonly CrossBill[]) {
  const [bill, another] = bills.filter(({ tShopName }) => tShopName === otherShopName)
  const due = (amount: CrossBill['amount']) => {
    if (!bill || another) return null
    return is(bill.status ?? 0, 0) ? amount || 0 : 0
  }
  return {
    待收款订单: null,
    待收款金额: due(bill?.receiveAmount),
    待付款订单: null,
    待付款金额: due(bill?.copeAmount),
  }
}

/** A payment with the recharge card of another shop. */
export interface CrossCardUse {
  id: string
  /** Name of the shop where the card was used. */
  sShopName?: string | null
  /** Name of the shop that sold the card and has to pay the other shop. */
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

/** Returns the name of a payment's status. The status must be a number. A text such as "1" counts as unknown. */
export const cardUseStatusText = ({ status }: CrossCardUse): string => states.get(status) ?? '预留状态'
