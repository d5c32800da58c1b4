import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { completeOrder } from './order.ts'
import { sampleOrders } from './orders.samples.ts'

export const orders = (store: Store) => table(sampleOrders(store), completeOrder)
