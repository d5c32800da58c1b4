/*
 * Builds the tables for member levels, customers and points changes from sample data and from
 * tables that already exist. The order of creation matters: customers need the levels, and points
 * changes need the orders and refunds.
 */
import { createTable } from '../../framework/createTable.ts'
import { newId } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { earnedPoints } from '../orders/order.ts'
import { withAppFieldNames, sampleCustomers } from './customers.samples.ts'
import { sampleLevels } from './levels.samples.ts'

export const createLevelsTable = ({ cardBenefitTypes, coupons, goods, sellers }: Store) =>
  createTable(sampleLevels(sellers, cardBenefitTypes, coupons.rows, goods.rows))
export const createCustomersTable = ({ levels, sellers }: Store) =>
  createTable(sampleCustomers(sellers, levels.rows), withAppFieldNames, { isWritableByEveryShop: true })

/** Creates the list of points changes: points earned with orders, and points lost by refunds (negative). */
export const createPointsChangesTable = ({ afterSales, orders }: Store) => {
  const toPointsChange = ({ userId, shopId, createTime }: (typeof orders.rows)[number], points: number) => ({
    id: newId(),
    userId,
    shopId,
    points,
    createTime,
  })
  const earned = orders.rows.map((order) => toPointsChange(order, earnedPoints(order)))
  // A refund takes whole points, so 30.6 costs 30. The customer and shop come from the order, but
  // the time is that of the refund.
  const lost = afterSales.rows.map((one) => ({
    ...toPointsChange(orders.get(one.orderId), -Math.floor(one.refundAmount)),
    createTime: one.createTime,
  }))
  // Changes of zero are dropped, for example for a refund below 1.
  return createTable(
    [...earned, ...lost].filter(({ points }) => points),
    undefined,
    { isWritableByEveryShop: true },
  )
}
