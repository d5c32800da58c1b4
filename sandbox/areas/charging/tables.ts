import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { isChargingSite } from '../shop/shops.ts'
import type { Shop } from '../shop/shops.ts'
import { sampleChargingVisits } from './charges.ts'
import type { ChargingVisit } from './charges.ts'
import { sampleChargingDevices } from './devices.samples.ts'
import { sampleFaultReports } from './faultReports.samples.ts'

/** Returns the shops that are charging sites. */
export const createChargingSites = ({ shops }: Store): Shop[] => shops.rows.filter(isChargingSite)
export const createChargingDevices = ({ chargingSites }: Store) => sampleChargingDevices(chargingSites)
/**
 * Creates the sample stays of cars at charging connectors. Some stays begin in the next days, so that some cars are always
 * charging.
 */
export const createVisits = ({ chargingDevices, customers }: Store): ChargingVisit[] =>
  sampleChargingVisits(chargingDevices, customers.rows)
/** Creates the table of sample fault reports by customers. */
export const createFaultReportsTable = ({ chargingDevices, customers }: Store) =>
  createTable(sampleFaultReports(chargingDevices, customers.rows))
