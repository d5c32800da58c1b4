import type { Code } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** What the shop expects of a customer in one line of business: to pay in or to spend, how much, and when. */
export interface ServicePlan {
  id: string
  fileId?: string | null
  userId?: string | null
  realName?: string | null
  /** The demand that it was made for, and what that says. */
  demandId?: string | null
  demandDescription?: string | null
  bizType?: Code | null
  state?: Code | null
  planType?: Code | null
  planCycle?: Code | null
  /** The day of the visit, or the first and the last one of a period, as in "2026-12-24". */
  comingBeginDate?: string | null
  comingEndDate?: string | null
  planAmount?: Code | null
  /** The words for its codes, as the form has shown them. */
  $bizType?: string
  $planType?: string
  $planCycle?: string
}

export const bizTypes = { 1: '生美', 2: '医美', 3: '大健康' } as const

export const selectablePlanTypes = { 1: '收款', 2: '消费' } as const

/** The third one comes from elsewhere: no form offers it. */
export const planTypes = { ...selectablePlanTypes, 3: '收款+消费' } as const

export const planCycles = { 1: '按天规划', 2: '按周期规划' } as const

/** A plan in a question: of whom it is expected, when, and how much. */
export const describePlan = ({ realName, comingBeginDate, planAmount }: ServicePlan): string =>
  joinWithCommas(realName, dayOfTime(comingBeginDate), planAmount && `￥${planAmount}`)

/** In the order in which they are shown. */
export const planStates = [
  { value: 1, label: '规划中' },
  { value: 3, label: '已成交' },
  { value: 2, label: '未成交' },
] as const
