import { table } from '../../frame/rows.ts'
import { newId } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { pointsFor } from '../orders/order.ts'
import { completeCustomer, sampleCustomers } from './customers.samples.ts'
import { sampleLevels } from './levels.samples.ts'

export const levels = ({ coupons, goods, rights, sellers }: Store) =>
  table(sampleLevels(sellers, rights, coupons.rows, goods.rows))
export const customers = ({ levels, sellers }: Store) =>
  table(sampleCustomers(sellers, levels.rows), completeCustomer, { isShared: true })

/** The points that customers have earned with their orders, and below zero what refunds have cost them. */
export const pointsChanges = ({ afterSales, orders }: Store) => {
  const change = ({ userId, shopId, createTime }: (typeof orders.rows)[number], points: number) => ({
    id: newId(),
    userId,
    shopId,
    points,
    createTime,
  })
  const earned = orders.rows.map((order) => change(order, pointsFor(order)))
  const lost = afterSales.rows.map((one) => ({
    ...change(orders.get(one.orderId), -Math.floor(one.refundAmount)),
    createTime: one.createTime,
  }))
  return table(
    [...earned, ...lost].filter(({ points }) => points),
    undefined,
    { isShared: true },
  )
}
