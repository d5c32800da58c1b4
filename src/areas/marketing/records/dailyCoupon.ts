import { accMul } from '@/common/amounts'
import { isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { timestampOf } from '@/common/dates'
import { t } from '@/locales'
import { serverNow } from '@/platform/serverTime'

/** An activity of the platform in which shops hand out coupons. */
export interface DailyCouponCampaign {
  id: string
  title?: string
  subTitle?: string
  /** 1 as long as shops can sign up. */
  status?: Code
  /** What the current shop has signed up with; nothing if it hasn't. */
  couponDivineBuss?: object | null
  couponId?: string
  startTime?: string | null
  endTime?: string | null
  bussRequire?: string | null
  cycleMonday?: Switch
  cycleTuesday?: Switch
  cycleWednesday?: Switch
  cycleThursday?: Switch
  cycleFriday?: Switch
  cycleSaturday?: Switch
  /** The back end spells it so. */
  cycleSundan?: Switch
  validStartTime?: string | null
  validEndTime?: string | null
  rule?: string | null
  couponAmount?: Code
  maxCount?: Code
}

/** What an activity has come to in a shop on one day. */
export interface DailyCouponFigures {
  date: string
  orderCount?: Code | null
  activityCost?: Code | null
  /** The share of the activity in the shop's orders: 0.25 is a quarter. */
  orderActivityProp?: Code | null
}

const DAY = 86_400_000

/** Half a day counts as one. */
export const daysLeft = ({ endTime }: Pick<DailyCouponCampaign, 'endTime'>, now = serverNow()): number =>
  Math.max(Math.round((timestampOf(endTime ?? '') - now) / DAY), 0) || 0

export const hasShopJoined = ({ couponDivineBuss }: Pick<DailyCouponCampaign, 'couponDivineBuss'>): boolean =>
  Object.keys(couponDivineBuss ?? {}).length > 0

const weekdays = [
  ['cycleMonday', 'waimaiSetting.Monday'],
  ['cycleTuesday', 'waimaiSetting.Tuesday'],
  ['cycleWednesday', 'waimaiSetting.Wednesday'],
  ['cycleThursday', 'waimaiSetting.Thursday'],
  ['cycleFriday', 'waimaiSetting.Fri'],
  ['cycleSaturday', 'waimaiSetting.Saturday'],
  ['cycleSundan', 'waimaiSetting.weekday'],
] as const

/** The weekdays on which an activity comes round. */
export const activityWeekdaysText = (activity: Partial<DailyCouponCampaign>): string =>
  weekdays
    .filter(([field]) => isOn(activity[field]))
    .map(([field, key]) => t(key) + (field === 'cycleSundan' ? '' : '、'))
    .join('')

export const percentageText = (share: DailyCouponFigures['orderActivityProp']): string =>
  Number(share) ? `${accMul(share, 100)}%` : ''
