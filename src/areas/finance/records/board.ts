import { shownShopId, shownShopIds } from '@/api/chosenShop'
import { getRealTime, timestampOf } from '@/common/dates'
import { reactiveServerToday } from '@/platform/reactiveToday'
import type { BoardPeriod } from '../api/statistics'

/** Returns the id of the selected shop, or "-1" if all shops of the tenant are selected. */
export const boardShopId = (): string => shownShopId() ?? shownShopIds()

/** Returns the date a number of days before today, e.g. "2026-12-23". */
export const daysAgo = (count: number): string =>
  getRealTime(timestampOf(`${reactiveServerToday()} 12:00:00`) - count * 86_400_000, false).slice(0, 10)

/** Period of a report. "day": yesterday, "month": the month of the day 30 days ago. */
export type ReportPeriod = 'day' | 'month' | readonly [first: string, last: string]

export function toBoardPeriod(period: ReportPeriod): BoardPeriod {
  if (period === 'day') return { statDay: daysAgo(1) }
  // The month of the day 30 days ago isn't always the previous month. On the 31st it is the current month, and in early March it
  // is January.
  if (period === 'month') return { statMonth: daysAgo(30).slice(0, 7) }
  const [beginDay, endDay] = period
  return { beginDay, endDay }
}
