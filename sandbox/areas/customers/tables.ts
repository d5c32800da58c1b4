import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { completeCustomer, sampleCustomers, sampleLevels } from './customers.samples.ts'

export const levels = ({ rights, sellers }: Store) => table(sampleLevels(sellers, rights))
export const customers = ({ levels, sellers }: Store) =>
  table(sampleCustomers(sellers, levels.rows), completeCustomer)
