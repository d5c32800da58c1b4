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
    /** Nobody counts them, so each order stands for some. */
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

/** The customer has got money back for it, or has asked for it. */
export const hasRefundOrRefundRequest = ({ refundAmount, listOrderItem }: Order): boolean =>
  refundAmount > 0 || listOrderItem.some((item) => item.refundDesc)

/** What happened in a period: in a shop, in several, or without an id in all. */
export const createOrderAndCardUseQueries = ({ cardChanges, orders, userCards }: Store) => ({
  ordersIn: (shopId = '', period: Period) => rowsInPeriod(filterAndSort(orders.rows, { shopId }), period),
  /** Each time that a customer paid with his card, and with an amount below zero that he got money back there. */
  usesIn(shopId = '', period: Period) {
    const cards = new Map(filterAndSort(userCards.rows, { shopId }).map((card) => [card.id, card]))
    const uses = cardChanges.rows.filter(
      (change) => cards.has(change.cardId) && isCardPaymentOrRefund(change),
    )
    return rowsInPeriod(uses, period).map(({ cardId, amount, createTime, detail }) => {
      /** Nothing is left of those of earlier visits. */
      const order = orders.rows.find(({ orderNo }) => detail === `订单${orderNo}`)
      const { billedBy, servedBy } = order ?? {}
      return { card: cards.get(cardId)!, order, billedBy, servedBy, amount: -amount, createTime }
    })
  },
})
