import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { getRealTime } from '@/common/dates'
import { serverNow } from '@/platform/serverTime'
import type { CustomerCategory } from './customer'

/** The last days that a filter covers: 1 only today, 2 a week, 3 a month. */
export type Recent = 1 | 2 | 3

/** What the list of customers can be narrowed by. The sheet shows the "$" fields, and chooses days by them. */
export interface CustomerFilter {
  $userLevelId?: string
  userLevelId?: string
  $disLevelId?: string
  disLevelId?: Code
  sex?: 1 | 2
  /** 1 is today, 2 the days from `startBirthDay` to `endBirthday`. */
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

/** From the first moment of one day to the last of another, each as in "2026-12-23". */
export const toStartAndEndTimes = (
  firstDay: string,
  lastDay: string,
): readonly [start: string, end: string] => [`${firstDay} 00:00:00`, `${lastDay} 23:59:59`]

/** What the back end filters by; it is used to the "$" fields that go along. */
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

/** The searchable list knows the customers who have bought something by another number than their tab. */
export const userTypeOfCategory = ({ value }: CustomerCategory): Code => (is(value, 1) ? 4 : value)
