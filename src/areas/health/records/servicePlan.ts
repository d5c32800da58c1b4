import type { Code } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** Planned payment or purchase of a customer, with the amount, the date and the line of business. */
export interface ServicePlan {
  id: string
  fileId?: string | null
  userId?: string | null
  realName?: string | null
  /** Id of the demand that the plan was made for. `demandDescription` is the text of the demand. */
  demandId?: string | null
  demandDescription?: string | null
  bizType?: Code | null
  state?: Code | null
  planType?: Code | null
  planCycle?: Code | null
  /** Day of the visit, or first day of a period, e.g. "2026-12-24". `comingEndDate` is the last day of a period. */
  comingBeginDate?: string | null
  comingEndDate?: string | null
  planAmount?: Code | null
  /** Name of the selected `bizType`, as shown in the form. `$planType` and `$planCycle` are names, too. */
  $bizType?: string
  $planType?: string
  $planCycle?: string
}

export const bizTypes = { 1: '生美', 2: '医美', 3: '大健康' } as const

export const selectablePlanTypes = { 1: '收款', 2: '消费' } as const

/** Type 3 only occurs in plans that weren't created in this app. The form doesn't offer it. */
export const planTypes = { ...selectablePlanTypes, 3: '收款+消费' } as const

export const planCycles = { 1: '按天规划', 2: '按周期规划' } as const

/** Describes a plan in a confirmation dialog, with the customer's name, the date and the amount. */
export const describePlan = ({ realName, comingBeginDate, planAmount }: ServicePlan): string =>
  joinWithCommas(realName, dayOfTime(comingBeginDate), planAmount && `￥${planAmount}`)

/** States of a plan, in the order of the tabs. */
export const planStates = [
  { value: 1, label: '规划中' },
  { value: 3, label: '已成交' },
  { value: 2, label: '未成交' },
] as const
