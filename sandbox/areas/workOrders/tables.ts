import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleInvitations, sampleWorkers } from './workers.samples.ts'
import { sampleWorkOrders } from './workOrders.samples.ts'

export const workers = (store: Store) => table(sampleWorkers(store))
export const invitations = (store: Store) => table(sampleInvitations(store))
export const workOrders = (store: Store) => table(sampleWorkOrders(store, store.workers.rows))
