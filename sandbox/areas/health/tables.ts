import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleFiles } from './files.samples.ts'

export const healthFiles = ({ customers, users }: Store) => table(sampleFiles(users.rows, customers.rows))
