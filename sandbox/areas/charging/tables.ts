import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { isChargingSite } from '../shop/shops.ts'
import type { Shop } from '../shop/shops.ts'
import { sampleChargingVisits } from './charges.ts'
import type { ChargingVisit } from './charges.ts'
import { sampleChargingDevices } from './devices.samples.ts'
import { sampleFaultReports } from './faultReports.samples.ts'

/** A shop of that trade is its own site. */
export const createChargingSites = ({ shops }: Store): Shop[] => shops.rows.filter(isChargingSite)
export const createChargingDevices = ({ chargingSites }: Store) => sampleChargingDevices(chargingSites)
/** The cars that come to charge: also those of the next days, so that there is always something going on. */
export const createVisits = ({ chargingDevices, customers }: Store): ChargingVisit[] =>
  sampleChargingVisits(chargingDevices, customers.rows)
/** What customers say doesn't work; as with the cars, some have yet to come. */
export const createFaultReportsTable = ({ chargingDevices, customers }: Store) =>
  createTable(sampleFaultReports(chargingDevices, customers.rows))
