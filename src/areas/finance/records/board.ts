import { shownShopId, shownShopIds } from '@/api/chosenShop'
import { getRealTime, timestampOf } from '@/common/dates'
import { reactiveServerToday } from '@/platform/reactiveToday'
import type { BoardPeriod } from '../api/statistics'

/** Targets, and the days of a month, are those of one shop, or of the whole tenant. */
export const boardShopId = (): string => shownShopId() ?? shownShopIds()

/** The day so many before today, as in "2026-12-23". */
export const daysAgo = (count: number): string =>
  getRealTime(timestampOf(`${reactiveServerToday()} 12:00:00`) - count * 86_400_000, false).slice(0, 10)

/** The newest day or month that a report is about, or any days, both included. */
export type ReportPeriod = 'day' | 'month' | readonly [first: string, last: string]

export function toBoardPeriod(period: ReportPeriod): BoardPeriod {
  if (period === 'day') return { statDay: daysAgo(1) }
  // Not the month before this one: from the 31st on it is this one, and in early March January.
  if (period === 'month') return { statMonth: daysAgo(30).slice(0, 7) }
  const [beginDay, endDay] = period
  return { beginDay, endDay }
}
