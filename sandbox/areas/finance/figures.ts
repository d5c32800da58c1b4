import { filterAndSort } from '../../framework/createTable.ts'
import { type Period, sumAmounts, rowsInPeriod } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isCardPaymentOrRefund } from '../counter/cardChanges.ts'
import { isPaidAndKept, revenueAfterRefunds } from '../orders/order.ts'

export type Order = Store['orders']['rows'][number]

export function calculateSalesFigures(orders: Order[]): {
  visits: number
  ordering: number
  ordered: number
  paid: Order[]
  buyers: number
  amount: number
  customerPrice: number
} {
  const paid = orders.filter(isPaidAndKept)
  const usersOf = (some: Order[]) => new Set(some.map((order) => order.userId)).size
  const [amount, buyers] = [sumAmounts(paid, revenueAfterRefunds), usersOf(paid)]
  return {
    /** Visits aren't recorded, so five are assumed for each order. */
    visits: 5 * orders.length,
    ordering: usersOf(orders),
    ordered: sumAmounts(orders, (order) => order.paymentPrice),
    paid,
    buyers,
    amount,
    customerPrice: buyers ? roundMoney(amount / buyers) : 0,
  }
}

export const totalSpent = (uses: { amount: number }[]): number => sumAmounts(uses, (use) => use.amount)

export const hasRefundOrRefundRequest = ({ refundAmount, listOrderItem }: Order): boolean =>
  refundAmount > 0 || listOrderItem.some((item) => item.refundDesc)

/** Creates queries for the orders and card payments in a period. An empty `shopId` means all shops. */
export const createOrderAndCardUseQueries = ({ cardChanges, orders, userCards }: Store) => ({
  ordersIn: (shopId = '', period: Period) => rowsInPeriod(filterAndSort(orders.rows, { shopId }), period),
  /** Returns the payments with member cards. Refunds to a card have a negative amount. */
  usesIn(shopId = '', period: Period) {
    const cards = new Map(filterAndSort(userCards.rows, { shopId }).map((card) => [card.id, card]))
    const uses = cardChanges.rows.filter(
      (change) => cards.has(change.cardId) && isCardPaymentOrRefund(change),
    )
    return rowsInPeriod(uses, period).map(({ cardId, amount, createTime, detail }) => {
      /** Order that was paid with the card. Undefined for old payments, because the sample data doesn't contain their orders. */
      const order = orders.rows.find(({ orderNo }) => detail === `订单${orderNo}`)
      const { billedBy, servedBy } = order ?? {}
      return { card: cards.get(cardId)!, order, billedBy, servedBy, amount: -amount, createTime }
    })
  },
})
