import type { BoardPeriod } from '@/api/statistics'
import { getRealTime } from '@/common/dates'
import { currentShop } from '@/store/records'
import type { CurrentShop } from '@/store/records'
import { getUser, isKind } from '@/store/service'
import type { SysUser } from '@/store/service'

/**
 * Whose figures the board shows: one shop's, or those of all shops of a driver who has chosen their dashboard. An
 * administrator who has chosen nothing yet sees the whole tenant.
 */
export const boardScope = (user: Pick<SysUser, 'type'> | undefined, { id, ids }: CurrentShop): string =>
  (isKind(user, 'driver') && ids) || id || (isKind(user, 'administrator') ? '-1' : '')

/** The month's income and the targets are those of one shop, or of the whole tenant: of a driver's shops the first. */
export const boardShopId = (): string => boardScope(getUser(), { id: currentShop().id })

/** The day so many before today, as in "2026-12-23". */
export const daysAgo = (count: number): string =>
  getRealTime(Date.now() - count * 86_400_000, false).slice(0, 10)

/** The newest day or month that a report is about, or any days, both included. */
export type ReportPeriod = 'day' | 'month' | readonly [first: string, last: string]

export function periodAsked(period: ReportPeriod): BoardPeriod {
  if (period === 'day') return { statDay: daysAgo(1) }
  // Not the month before this one: from the 31st on it is this one, and in early March January.
  if (period === 'month') return { statMonth: daysAgo(30).slice(0, 7) }
  const [beginDay, endDay] = period
  return { beginDay, endDay }
}
