import type { Code } from '@/common/codes'
import { parseJsonParam } from '@/common/query'
import type { Query } from '@/common/query'
import type { StoredShop } from '@/store/records'

/** A figure; one that the back end doesn't know is missing. */
export type Figure = Code | null

/** A charging site. A shop of that trade is its own: both have one id. */
export interface ChargingSite {
  id: string
  name?: string | null
  address?: string | null
  /** One picture. */
  images?: string | null
  /** Whose it is. */
  contactPerson?: string | null
  orderOfThisMonth?: Figure
  cumulativeOrderAmount?: Figure
  deviceNums?: Figure
}

/** What a site has come to. Amounts are in yuan, electricity in kWh, durations in minutes. */
export interface ChargingSiteTotals {
  orderAmount?: Figure
  orderQuantity?: Figure
  deviceQuantity?: Figure
  electricity?: Figure
  chargingDuration?: Figure
  currentMonthAmount?: Figure
  currentMonthAvgAmount?: Figure
}

/** Today or this month, and the one before. */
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
  /** What this month has brought, and on average each of its days. */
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
  /** Those out of order. */
  otherQuantity?: Figure
}

export type ChargingFeeComparison = Compared<{
  totalChargingFee?: Figure
  totalChargingTimes?: Figure
  totalElectricity?: Figure
  totalChargingHours?: Figure
}>

/** The site that a board is about. */
export interface Site {
  id: string
  name: string
}

/** What the board of a site is opened with. It stands in the address, so nothing else of the shop goes along. */
export const toSiteQuery = ({ id, name }: StoredShop): { shop: string } => ({
  shop: JSON.stringify({ id, name }),
})

/** The site that its board was opened for; nothing if the address doesn't say. */
export function siteFromQuery({ shop }: Query): Site | undefined {
  const { id, name } = parseJsonParam<Partial<Site> | null>(shop) ?? {}
  return id ? { id: String(id), name: name ?? '' } : undefined
}
