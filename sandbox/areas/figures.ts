import { select } from '../frame/rows.ts'
import { timeText, yuan } from '../frame/values.ts'
import type { Store } from '../store.ts'
import { visitsOf } from './distribution.ts'

/** Its first and last day or month, as in "2026-12-23" or "2026-12". */
export type Period = readonly [from: string, to: string]

export const today = () => timeText().slice(0, 10)
export const thisMonth = () => timeText().slice(0, 7)

/** The day or month so many before another. */
export function earlier(time: string, count = 1): string {
  const [year, month, day] = time.split('-').map(Number) as [number, number, number?]
  const start = day ? new Date(year, month - 1, day - count) : new Date(year, month - 1 - count)
  return timeText(start).slice(0, time.length)
}

export const within = <R extends { createTime: string }>(rows: R[], [from, to]: Period) =>
  rows.filter(({ createTime }) => createTime >= from && createTime.slice(0, to.length) <= to)

export const total = <R>(rows: R[], amountOf: (row: R) => number) =>
  yuan(rows.reduce((sum, row) => sum + amountOf(row), 0))

export const perCent = (part: number, whole: number) => (whole ? yuan((100 * part) / whole) : 0)

export function groups<R>(rows: R[], keyOf: (row: R) => string): [key: string, rows: R[]][] {
  const keys = new Set(rows.map(keyOf))
  return [...keys].map((key) => [key, rows.filter((row) => keyOf(row) === key)])
}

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
