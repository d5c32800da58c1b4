/*
 * Builds the users table from the store, whose settings, shops and customers have to exist by
 * then.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleUsers } from './session.ts'

export const createUsersTable = ({ customers, settings, shops }: Store) =>
  createTable(sampleUsers(settings, shops.rows, customers.rows))

export { createCustomerPhone } from './customerPhone.ts'
