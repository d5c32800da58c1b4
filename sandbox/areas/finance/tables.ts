import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleBalanceChanges } from './balances.samples.ts'
import { sampleWithdrawals } from './withdrawals.samples.ts'

/** What agents have asked to be paid out of their earnings. */
export const withdrawals = (store: Store) => table(sampleWithdrawals(store))
/** How the customers' money in the mall has come about. */
export const balanceChanges = ({ customers }: Store) => table(sampleBalanceChanges(customers.rows))
