/*
 * Builds the tables of workers, accepted invitations and work orders from sample data made for the
 * given store.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Table } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAcceptedInvitations, sampleWorkers } from './workers.samples.ts'
import type { AcceptedInvitation } from './workers.samples.ts'
import { sampleWorkOrders } from './workOrders.samples.ts'

export const createWorkersTable = (store: Store) => createTable(sampleWorkers(store))
export const createInvitationsTable = (store: Store): Table<AcceptedInvitation> =>
  createTable(sampleAcceptedInvitations(store))
/**
 * The sample orders refer to workers, so the store's workers table has to exist before this one is
 * created.
 */
export const createWorkOrdersTable = (store: Store) =>
  createTable(sampleWorkOrders(store, store.workers.rows))
