import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleFiles } from './files.samples.ts'
import { sampleReports } from './reports.samples.ts'

export const healthFiles = ({ customers, users }: Store) => table(sampleFiles(users.rows, customers.rows))
/** What tests have found out about people's health. */
export const inspectionReports = ({ goods, healthFiles }: Store) =>
  table(sampleReports(healthFiles.rows, goods.rows))
