import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleLeaseGoods } from './leaseGoods.samples.ts'
import { sampleLeaseOrders } from './leaseOrders.samples.ts'

export const leaseGoods = ({ sellers }: Store) => table(sampleLeaseGoods(sellers))
export const leaseOrders = (store: Store) => table(sampleLeaseOrders(store))
