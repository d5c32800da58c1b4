import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleBalanceChanges } from './balances.samples.ts'
import { sampleWithdrawals } from './withdrawals.samples.ts'

/** What agents have asked to be paid out of their earnings. */
export const createWithdrawalsTable = (store: Store) => createTable(sampleWithdrawals(store))
/** How the customers' money in the mall has come about. */
export const createBalanceChangesTable = ({ customers }: Store) =>
  createTable(sampleBalanceChanges(customers.rows))
