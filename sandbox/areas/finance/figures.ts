import { type Period, total, within } from '../../frame/figures.ts'
import { select } from '../../frame/rows.ts'
import { roundMoney } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { isUse } from '../counter/cardChanges.ts'
import { isDeal, takings } from '../orders/order.ts'

export type Order = Store['orders']['rows'][number]

export function figuresOf(orders: Order[]) {
  const paid = orders.filter(isDeal)
  const usersOf = (some: Order[]) => new Set(some.map((order) => order.userId)).size
  const [amount, buyers] = [total(paid, takings), usersOf(paid)]
  return {
    /** Nobody counts them, so each order stands for some. */
    visits: 5 * orders.length,
    ordering: usersOf(orders),
    ordered: total(orders, (order) => order.paymentPrice),
    paid,
    buyers,
    amount,
    customerPrice: buyers ? roundMoney(amount / buyers) : 0,
  }
}

export const spent = (uses: { amount: number }[]) => total(uses, (use) => use.amount)

/** The customer has got money back for it, or has asked for it. */
export const isReturned = ({ refundAmount, listOrderItem }: Order) =>
  refundAmount > 0 || listOrderItem.some((item) => item.refundDesc)

/** What happened in a period: in a shop, in several, or without an id in all. */
export const createFigures = ({ cardChanges, orders, userCards }: Store) => ({
  ordersIn: (shopId = '', period: Period) => within(select(orders.rows, { shopId }), period),
  /** Each time that a customer paid with his card, and with an amount below zero that he got money back there. */
  usesIn(shopId = '', period: Period) {
    const cards = new Map(select(userCards.rows, { shopId }).map((card) => [card.id, card]))
    const uses = cardChanges.rows.filter((change) => cards.has(change.cardId) && isUse(change))
    return within(uses, period).map(({ cardId, amount, createTime, detail }) => {
      /** Nothing is left of those of earlier visits. */
      const order = orders.rows.find(({ orderNo }) => detail === `订单${orderNo}`)
      const { billedBy, servedBy } = order ?? {}
      return { card: cards.get(cardId)!, order, billedBy, servedBy, amount: -amount, createTime }
    })
  },
})
