import { accMul } from '@/common/amounts'
import { isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { timestampOf } from '@/common/dates'
import { t } from '@/locales'
import { serverNow } from '@/platform/serverTime'

/** A campaign of the platform in which shops hand out daily coupons. */
export interface DailyCouponCampaign {
  id: string
  title?: string
  subTitle?: string
  /** 1: shops can sign up, 2: ended. */
  status?: Code
  /** The current shop's registration for the campaign. Empty if the shop hasn't signed up. */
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
  /** Sunday. The back end misspells the name of this field. */
  cycleSundan?: Switch
  validStartTime?: string | null
  validEndTime?: string | null
  rule?: string | null
  couponAmount?: Code
  maxCount?: Code
}

/** Results of a campaign in a shop on one day. */
export interface DailyCouponFigures {
  date: string
  orderCount?: Code | null
  activityCost?: Code | null
  /** The campaign's share of the shop's orders, e.g. 0.25 for 25 %. */
  orderActivityProp?: Code | null
}

const DAY = 86_400_000

/** Returns the number of days until the campaign ends, rounded to whole days. */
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

/** Returns the weekdays on which the campaign takes place, as text. */
export const activityWeekdaysText = (activity: Partial<DailyCouponCampaign>): string =>
  weekdays
    .filter(([field]) => isOn(activity[field]))
    .map(([field, key]) => t(key) + (field === 'cycleSundan' ? '' : '、'))
    .join('')

export const percentageText = (share: DailyCouponFigures['orderActivityProp']): string =>
  Number(share) ? `${accMul(share, 100)}%` : ''
