import { type Period, total, within } from '../../frame/figures.ts'
import { select } from '../../frame/rows.ts'
import { yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { visitsOf } from './distribution.ts'

export type Order = Store['orders']['rows'][number]

export function figuresOf(orders: Order[]) {
  const paid = orders.filter((order) => order.isPay === '1')
  const usersOf = (some: Order[]) => new Set(some.map((order) => order.userId)).size
  const amountOf = (some: Order[]) => total(some, (order) => order.paymentPrice)
  const [amount, buyers] = [amountOf(paid), usersOf(paid)]
  return {
    /** Nobody counts them, so each order stands for some. */
    visits: 5 * orders.length,
    ordering: usersOf(orders),
    ordered: amountOf(orders),
    paid,
    buyers,
    amount,
    customerPrice: buyers ? yuan(amount / buyers) : 0,
  }
}

export const spent = (uses: { amount: number }[]) => total(uses, (use) => use.amount)

/** What happened in a period: in a shop, in several, or without an id in all. */
export const createFigures = ({ orders, userCards }: Store) => ({
  ordersIn: (shopId = '', period: Period) => within(select(orders.rows, { shopId }), period),
  /** Each time that a customer's card was used. */
  usesIn(shopId = '', period: Period) {
    const uses = select(userCards.rows, { shopId }).flatMap((card) =>
      visitsOf(card).map(({ delta, createdTime }) => ({
        cardType: card.cardType,
        amount: -delta / 100,
        createTime: createdTime,
      })),
    )
    return within(uses, period)
  },
})
