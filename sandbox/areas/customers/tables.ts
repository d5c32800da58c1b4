import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { completeCustomer, sampleCustomers } from './customers.samples.ts'
import { sampleLevels } from './levels.samples.ts'

export const levels = ({ coupons, goods, rights, sellers }: Store) =>
  table(sampleLevels(sellers, rights, coupons.rows, goods.rows))
export const customers = ({ levels, sellers }: Store) =>
  table(sampleCustomers(sellers, levels.rows), completeCustomer)
