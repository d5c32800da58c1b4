import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, codeText } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { bizTypes, planCycles, planTypes } from './servicePlan'
import type { ServicePlan } from './servicePlan'

type PlanRowField = 'planType' | 'planCycle' | 'comingBeginDate' | 'comingEndDate' | 'planAmount'

/** One row of the service plan form. Each row is saved as a separate plan. */
export interface PlanRow extends Pick<ServicePlan, PlanRowField> {
  /** Only set if the row belongs to a stored plan. */
  id?: string
  /**
   * Key of a new row that was sent and may have been saved. The row can't be edited any more, because a changed row would be
   * saved as a second plan.
   */
  sent?: string
  /** Whether the back end has confirmed that the row is saved. */
  isStored?: boolean
}

export interface PlanDraft {
  /** Fields that all rows share, or the complete plan if a stored plan is edited. */
  plan: Partial<ServicePlan>
  rows: PlanRow[]
}

/** Returns the form data of a new plan. Type 1 (payment) is preset, because it's the most common one. */
export const newPlanDraft = (commonFields: Partial<ServicePlan>): PlanDraft => ({
  plan: commonFields,
  rows: [{ planType: 1 }],
})

export function toPlanDraft(plan: ServicePlan): PlanDraft {
  const { id, planType, planCycle, comingBeginDate, comingEndDate, planAmount } = plan
  return { plan, rows: [{ id, planType, planCycle, comingBeginDate, comingEndDate, planAmount }] }
}

/** The cycle and the dates are merged as a unit, because they have to fit together. */
export const planMergeRules: MergeRules = { together: [['planCycle', 'comingBeginDate', 'comingEndDate']] }

export const isPlanRowSentOrStored = ({ sent, isStored }: PlanRow): boolean => Boolean(sent || isStored)

/** Whether the user would lose input by deleting the row. */
export const hasAnyFieldFilledIn = (row: PlanRow): boolean =>
  Object.values(row).some((value) => !isEmpty(value))

/** Returns the day of the visit, or the first and the last day of the period. */
export const planDayOrFirstAndLastDay = ({ planCycle, comingBeginDate, comingEndDate }: PlanRow): string[] =>
  (is(planCycle, 1) ? [comingBeginDate] : [comingBeginDate, comingEndDate]).map(dayOfTime).filter(Boolean)

/** Returns an error if the last row is incomplete. Earlier rows were already checked when the next row was added. */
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

/**
 * Changes whether a row is planned for a day or for a period. After a change, the dates are cleared, because they don't fit any
 * more.
 */
export function changePlanCycleAndClearDates(row: PlanRow, planCycle: number) {
  if (Number(row.planCycle) !== planCycle)
    Object.assign(row, { planCycle, comingBeginDate: '', comingEndDate: '' })
}

/** Converts one row of the form into a service plan. Each row is saved as a separate plan. */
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

/** Returns a key for comparing plans. An entered and a stored plan with the same content have the same key. */
export const planKey = (plan: Omit<ServicePlan, 'id'>): string =>
  [
    ...[plan.bizType, plan.demandId, plan.planType, plan.planCycle],
    ...[dayOfTime(plan.comingBeginDate), dayOfTime(plan.comingEndDate), Number(plan.planAmount)],
  ]
    .map((value) => value || '')
    .join()
