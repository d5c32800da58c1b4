import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, codeText } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { bizTypes, planCycles, planTypes } from './servicePlan'
import type { ServicePlan } from './servicePlan'

type PlanRowField = 'planType' | 'planCycle' | 'comingBeginDate' | 'comingEndDate' | 'planAmount'

/** What is expected of the customer; each row becomes a plan of its own. */
export interface PlanRow extends Pick<ServicePlan, PlanRowField> {
  /** Of a stored plan that is being changed. */
  id?: string
  /** What was sent, unless it was refused. Such a row can't be changed: it would be stored twice. */
  sent?: string
  /** Whether that has arrived. */
  isStored?: boolean
}

export interface PlanDraft {
  /** What the rows have in common, or the stored plan as a whole. */
  plan: Partial<ServicePlan>
  rows: PlanRow[]
}

/** Most customers are expected to pay in. */
export const newPlanDraft = (commonFields: Partial<ServicePlan>): PlanDraft => ({
  plan: commonFields,
  rows: [{ planType: 1 }],
})

export function toPlanDraft(plan: ServicePlan): PlanDraft {
  const { id, planType, planCycle, comingBeginDate, comingEndDate, planAmount } = plan
  return { plan, rows: [{ id, planType, planCycle, comingBeginDate, comingEndDate, planAmount }] }
}

/** A day is no period. */
export const planMergeRules: MergeRules = { together: [['planCycle', 'comingBeginDate', 'comingEndDate']] }

export const isPlanRowSentOrStored = ({ sent, isStored }: PlanRow): boolean => Boolean(sent || isStored)

/** Whether something would be lost with it. */
export const hasAnyFieldFilledIn = (row: PlanRow): boolean =>
  Object.values(row).some((value) => !isEmpty(value))

/** The day of the visit, or the first and the last one of a period. */
export const planDayOrFirstAndLastDay = ({ planCycle, comingBeginDate, comingEndDate }: PlanRow): string[] =>
  (is(planCycle, 1) ? [comingBeginDate] : [comingBeginDate, comingEndDate]).map(dayOfTime).filter(Boolean)

/** Why the last row can't be left as it is. All before it were filled when the next one was added. */
export function validateLastPlanRow({ plan, rows }: PlanDraft): string | false {
  const { planType, planCycle } = rows.at(-1)!
  const isFilled = !isEmpty(planType) && !isEmpty(planCycle)
  return !isFilled && `请填写${codeText(plan.planType, planTypes)}规划 ${rows.length}`
}

export function validatePlan(draft: PlanDraft): FieldErrors {
  const last = draft.rows.length - 1
  const { planType, planCycle } = draft.rows[last]!
  return {
    bizType: isEmpty(draft.plan.bizType) && '请选择业务类型',
    [`${last}.planType`]: isEmpty(planType) && validateLastPlanRow(draft),
    [`${last}.planCycle`]: isEmpty(planCycle) && validateLastPlanRow(draft),
    ...Object.fromEntries(
      draft.rows.map(({ planAmount }, at) => [
        `${at}.planAmount`,
        !isMoneyOrEmpty(planAmount) && `规划 ${at + 1} 的金额不正确`,
      ]),
    ),
  }
}

/** Whoever changes from a day to a period, or back, chooses anew. */
export function changePlanCycleAndClearDates(row: PlanRow, planCycle: number) {
  if (Number(row.planCycle) !== planCycle)
    Object.assign(row, { planCycle, comingBeginDate: '', comingEndDate: '' })
}

/** Rows that were added while a plan was changed are new, and for the same demand. */
export function toPlanPayload({ plan }: PlanDraft, row: PlanRow) {
  const { bizType, fileId, userId, realName, demandId } = plan
  return {
    ...(row.id ? plan : { bizType, fileId, userId, realName, demandId, state: 1 }),
    ...row,
    ...{ sent: undefined, isStored: undefined },
    $bizType: codeText(bizType, bizTypes),
    $planType: codeText(row.planType, planTypes),
    $planCycle: codeText(row.planCycle, planCycles),
  }
}

/** The same for two plans that say the same, whether they are typed in or stored. */
export const planKey = (plan: Omit<ServicePlan, 'id'>): string =>
  [
    ...[plan.bizType, plan.demandId, plan.planType, plan.planCycle],
    ...[dayOfTime(plan.comingBeginDate), dayOfTime(plan.comingEndDate), Number(plan.planAmount)],
  ]
    .map((value) => value || '')
    .join()
