import { getRealTime } from '@/common/dates'
import type { CurrentShop } from '@/store/records'
import { isKind } from '@/store/service'
import type { SysUser } from '@/store/service'

/** Whose figures the board shows: one shop's, or those of all shops of a driver who has chosen their dashboard. */
export const boardScope = (user: Pick<SysUser, 'type'> | undefined, { id = '', ids }: CurrentShop): string =>
  (isKind(user, 'driver') && ids) || id

/** The day so many before today, as in "2026-12-23". */
export const daysAgo = (count: number): string =>
  getRealTime(Date.now() - count * 86_400_000, false).slice(0, 10)
