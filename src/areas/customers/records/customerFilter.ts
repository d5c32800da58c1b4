import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { getRealTime } from '@/common/dates'
import { serverNow } from '@/platform/serverTime'
import type { CustomerCategory } from './customer'

/** Period of a filter. 1: today, 2: last 7 days, 3: last 30 days. */
export type Recent = 1 | 2 | 3

/**
 * Filters of the customer list. Fields that start with "$" contain the selection in the filter sheet, e.g. the name of a level or
 * a period.
 */
export interface CustomerFilter {
  $userLevelId?: string
  userLevelId?: string
  $disLevelId?: string
  disLevelId?: Code
  sex?: 1 | 2
  /** 1: birthday today, 2: birthday from `startBirthDay` to `endBirthday`. */
  $startBirthDay?: 1 | 2
  startBirthDay?: string
  endBirthday?: string
  $OrderTime?: Recent
  startFee?: string
  endFee?: string
  startOrderTimes?: string
  endOrderTimes?: string
  yueStartFee?: string
  yueEndFee?: string
  cardStartFee?: string
  cardEndFee?: string
  $cardValidateTime?: Recent
}

const DAY = 86_400_000
const daysBack: Record<Recent, number> = { 1: 0, 2: 7, 3: 30 }

/** Returns the start of the first day and the end of the last day. The days look like "2026-12-23". */
export const toStartAndEndTimes = (
  firstDay: string,
  lastDay: string,
): readonly [start: string, end: string] => [`${firstDay} 00:00:00`, `${lastDay} 23:59:59`]

/** Converts the filter to query parameters. Fields that start with "$", e.g. `$userLevelId`, are sent, too. */
export function toFilterQuery(filter: CustomerFilter, now = serverNow()): { [k: string]: Code | undefined } {
  const recentDays = (recent: Recent) =>
    toStartAndEndTimes(toDayText(now - daysBack[recent] * DAY), toDayText(now))
  const { $startBirthDay, $OrderTime, $cardValidateTime } = filter
  const fields: Record<string, Code | undefined> = { ...filter }
  if ($startBirthDay === 1) [fields.startBirthDay, fields.endBirthday] = recentDays(1)
  if ($OrderTime) [fields.startOrderTime, fields.endOrderTime] = recentDays($OrderTime)
  if ($cardValidateTime)
    [fields.cardValidateStartTime, fields.cardValidateEndTime] = recentDays($cardValidateTime)
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => !isEmpty(value)))
}

export const isFilterActive = (filter: CustomerFilter): boolean =>
  Object.values(filter).some((value) => !isEmpty(value))

const toDayText = (time: number) => getRealTime(time, false).slice(0, 10)

/**
 * Returns the code of a customer category for the search. Customers with purchases have the code 1 in the tabs, but 4 in the
 * search.
 */
export const userTypeOfCategory = ({ value }: CustomerCategory): Code => (is(value, 1) ? 4 : value)
