/*
 * Builds the table of lease goods from the store's sellers, and the table of lease orders from the
 * whole store.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleLeaseGoods } from './leaseGoods.samples.ts'
import { sampleLeaseOrders } from './leaseOrders.samples.ts'

export const createLeaseGoodsTable = ({ sellers }: Store) => createTable(sampleLeaseGoods(sellers))
export const createLeaseOrdersTable = (store: Store) => createTable(sampleLeaseOrders(store))
