import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleCases } from './afterSales.samples.ts'
import { completeCase } from './afterSales.ts'
import { sampleNotes, samplePlans } from './deliveries.samples.ts'
import { completeOrder } from './order.ts'
import { sampleOrders } from './orders.samples.ts'

export const orders = (store: Store) => table(sampleOrders(store), completeOrder)
export const afterSales = (store: Store) => table(sampleCases(store), completeCase)
export const loadingPlans = (store: Store) => table(samplePlans(store))
export const deliveryNotes = (store: Store) => table(sampleNotes(store))
