import type { Code } from '@/common/codes'
import { parseJsonParam } from '@/common/query'
import type { Query } from '@/common/query'
import type { StoredShop } from '@/store/records'

/** A number from the back end. Null if the number is unknown. */
export type Figure = Code | null

/** A charging site. Each site is also a shop with the same id. */
export interface ChargingSite {
  id: string
  name?: string | null
  address?: string | null
  /** URL of a single picture, despite the field's name. */
  images?: string | null
  /** Name of the person responsible for the site. */
  contactPerson?: string | null
  orderOfThisMonth?: Figure
  cumulativeOrderAmount?: Figure
  deviceNums?: Figure
}

/** Totals of a charging site. Amounts are in yuan, electricity in kWh, durations in minutes. */
export interface ChargingSiteTotals {
  orderAmount?: Figure
  orderQuantity?: Figure
  deviceQuantity?: Figure
  electricity?: Figure
  chargingDuration?: Figure
  currentMonthAmount?: Figure
  currentMonthAvgAmount?: Figure
}

/** A site's numbers for the current day or month (`now`) and for the previous day or month (`past`). */
export interface Compared<Figures> {
  now?: Figures | null
  past?: Figures | null
}

export type SiteIncomeComparison = Compared<{
  allAmount?: Figure
  chargeOrderCount?: Figure
  chargeAmount?: Figure
  chargeTimes?: Figure
  electricity?: Figure
  chargingDuration?: Figure
}>

export interface SiteIncomeSummary {
  allAmount?: Figure
  /** Income of the current month. `monAverageAmount` is the daily average. */
  monAmount?: Figure
  monAverageAmount?: Figure
  electricity?: Figure
  chargeTimes?: Figure
  chargingDuration?: Figure
}

export interface DeviceCountsByState {
  totalQuantity?: Figure
  idleQuantity?: Figure
  chargingQuantity?: Figure
  /** Number of broken devices. */
  otherQuantity?: Figure
}

export type ChargingFeeComparison = Compared<{
  totalChargingFee?: Figure
  totalChargingTimes?: Figure
  totalElectricity?: Figure
  totalChargingHours?: Figure
}>

/** Charging site that a dashboard shows. */
export interface Site {
  id: string
  name: string
}

/**
 * Returns the URL query for a site's dashboard. Contains only the id and name, because other shop data must not appear in the
 * URL.
 */
export const toSiteQuery = ({ id, name }: StoredShop): { shop: string } => ({
  shop: JSON.stringify({ id, name }),
})

/** Reads the site from the URL query. Returns undefined if the site is missing or invalid. */
export function siteFromQuery({ shop }: Query): Site | undefined {
  const { id, name } = parseJsonParam<Partial<Site> | null>(shop) ?? {}
  return id ? { id: String(id), name: name ?? '' } : undefined
}
