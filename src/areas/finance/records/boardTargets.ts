import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { BusinessObjective, ShopUserTarget } from '../api/statistics'

type ObjectiveType = BusinessObjective['objectiveType']

/**
 * Monthly targets that a shop can set. `TargetsForm` uses the codes 2 and 3 the other way round, so requests also contain the
 * target's name.
 */
export const objectives: readonly Pick<BusinessObjective, 'objectiveType' | 'objectiveName'>[] = [
  { objectiveType: '1', objectiveName: '营收目标' },
  { objectiveType: '2', objectiveName: '售卡目标' },
  { objectiveType: '3', objectiveName: '耗卡目标' },
  { objectiveType: '4', objectiveName: '拉新目标' },
]

/**
 * Returns the stored targets by type. Targets that aren't set are empty. If the back end leaves out the types, the targets are
 * assigned in the order of `objectives`.
 */
export function targetsByType(stored: readonly Partial<BusinessObjective>[]): Record<ObjectiveType, Code> {
  const targetOf = (type: ObjectiveType, at: number) =>
    (
      stored.find(({ objectiveType }) => is(objectiveType, type)) ??
      stored.slice(at, at + 1).find(({ objectiveType }) => isEmpty(objectiveType))
    )?.targetValue ?? ''
  return Object.fromEntries(
    objectives.map(({ objectiveType }, at) => [objectiveType, targetOf(objectiveType, at)]),
  ) as Record<ObjectiveType, Code>
}

export const isValidOrEmptyTarget = (value: Code | null | undefined): boolean => isMoneyOrEmpty(value || 0)

export const toStaffTargetPayload = (member: ShopUserTarget): ShopUserTarget => ({
  ...member,
  payCardAmount: Number(member.payCardAmount ?? 0),
  payOrderAmount: Number(member.payOrderAmount ?? 0),
})
