/*
 * Creates the tables for orders, after-sales cases, loading plans and delivery notes from sample
 * rows. Each builder receives the store itself, so whatever it reads from there must exist before
 * the table is created.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAfterSales } from './afterSales.samples.ts'
import { withStatusText } from './afterSales.ts'
import { sampleDeliveryNotes, sampleLoadingPlans } from './deliveries.samples.ts'
import { withStatusTextsAndSettlement } from './order.ts'
import { sampleOrders } from './orders.samples.ts'

export const createOrdersTable = (store: Store) =>
  createTable(sampleOrders(store), withStatusTextsAndSettlement)
export const createAfterSalesTable = (store: Store) => createTable(sampleAfterSales(store), withStatusText)
export const createLoadingPlansTable = (store: Store) => createTable(sampleLoadingPlans(store))
export const createDeliveryNotesTable = (store: Store) => createTable(sampleDeliveryNotes(store))
