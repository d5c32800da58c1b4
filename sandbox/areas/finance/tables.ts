/*
 * Fills the tables for withdrawals and balance changes with sample rows. Balance changes are
 * derived from the customers, so that table must exist first.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleBalanceChanges } from './balances.samples.ts'
import { sampleWithdrawals } from './withdrawals.samples.ts'

export const createWithdrawalsTable = (store: Store) => createTable(sampleWithdrawals(store))
export const createBalanceChangesTable = ({ customers }: Store) =>
  createTable(sampleBalanceChanges(customers.rows))
