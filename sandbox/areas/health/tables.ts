/*
 * Fills both tables with sample rows derived from other tables in the store, so users, customers,
 * goods and health files must be there before their dependants.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleHealthFiles } from './files.samples.ts'
import { sampleInspectionReports } from './reports.samples.ts'

export const createHealthFilesTable = ({ customers, users }: Store) =>
  createTable(sampleHealthFiles(users.rows, customers.rows))
export const createInspectionReportsTable = ({ goods, healthFiles }: Store) =>
  createTable(sampleInspectionReports(healthFiles.rows, goods.rows))
