import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleUsers } from './session.ts'

export const users = ({ customers, settings, shops }: Store) =>
  table(sampleUsers(settings, shops.rows, customers.rows))

export { createCustomerPhone } from './customerPhone.ts'
