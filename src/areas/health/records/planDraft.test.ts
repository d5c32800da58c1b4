/*
 * Covers the service plan form from input to saved data: validation of the rows, the change of
 * cycle, and the conversion of each row into a plan of its own. The validation tests compare only
 * the resulting messages, while the last test takes a stored plan through the draft, edits it and
 * compares both payloads.
 */
import { expect, test } from 'vitest'
import { toPlanDraft, validatePlan, changePlanCycleAndClearDates, toPlanPayload } from './planDraft'
import type { PlanRow } from './planDraft'
import type { ServicePlan } from './servicePlan'

/**
 * Valid fields yield false and are filtered out, so the messages keep the key order of the
 * validation result.
 */
const reasons = (bizType: number | undefined, stored: Partial<ServicePlan>, ...rows: PlanRow[]) =>
  Object.values(validatePlan({ plan: { ...stored, bizType }, rows })).filter(Boolean)

test('reports missing fields and invalid amounts in the service plan form', () => {
  const filled = { planType: 1, planCycle: 1 }
  expect(reasons(undefined, {}, { planType: 1 })).toEqual(['请选择业务类型', '请填写规划 1'])
  expect(reasons(1, {}, { planType: 1, planCycle: 2 })).toEqual([])
  expect(reasons(1, {}, filled, { planCycle: 2, planAmount: '10' })).toEqual(['请填写规划 2'])
  // The empty last row lacks both type and cycle, and each of these fields gets the same message.
  expect(reasons(1, { planType: '2' }, filled, {})).toEqual(['请填写消费规划 2', '请填写消费规划 2'])
  expect(reasons(1, {}, { ...filled, planAmount: '1e3' }, filled)).toEqual(['规划 1 的金额不正确'])
})

test('clears the dates of a service plan when the plan changes from a day to a period', () => {
  const row: PlanRow = { planCycle: '1', comingBeginDate: '2027-01-04', comingEndDate: '' }
  changePlanCycleAndClearDates(row, 1)
  expect(row.comingBeginDate).toBe('2027-01-04')
  // The stored cycle is the text '1', so the call with 1 above changes nothing; 2 differs and
  // clears both dates.
  changePlanCycleAndClearDates(row, 2)
  expect(row).toEqual({ planCycle: 2, comingBeginDate: '', comingEndDate: '' })
})

test('creates a second service plan if the user adds another plan while editing a stored one', () => {
  const stored = {
    ...{ id: '7', fileId: '1', userId: '2', demandId: '3', state: 2, bizType: 3, createTime: '2026-12-01' },
    ...{ planType: 3, planCycle: 1, comingBeginDate: '2027-01-04', comingEndDate: null, planAmount: 80 },
    deliverables: [{ name: '检测报告' }],
  }
  const draft = toPlanDraft(stored)
  draft.rows[0]!.planAmount = '90.50'
  draft.rows.push({ planType: 2, planCycle: 2 })
  const [changed, added] = draft.rows.map((row) => JSON.parse(JSON.stringify(toPlanPayload(draft, row))))
  const words = { $bizType: '大健康', $planType: '收款+消费', $planCycle: '按天规划' }
  expect(changed).toEqual({ ...stored, ...words, planAmount: '90.50' })
  // The added row has no id, so it takes over only the shared fields and starts with state 1,
  // without the stored plan's deliverables or creation time.
  expect(added).toEqual({
    ...{ fileId: '1', userId: '2', demandId: '3', state: 1, bizType: 3, planType: 2, planCycle: 2 },
    ...{ $bizType: '大健康', $planType: '消费', $planCycle: '按周期规划' },
  })
})
