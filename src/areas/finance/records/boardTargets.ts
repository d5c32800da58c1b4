import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { BusinessObjective, ShopUserTarget } from '../api/statistics'

type ObjectiveType = BusinessObjective['objectiveType']

/** What a shop is to reach in a month. Elsewhere 2 and 3 change places: their names tell the back end which is meant. */
export const objectives: readonly Pick<BusinessObjective, 'objectiveType' | 'objectiveName'>[] = [
  { objectiveType: '1', objectiveName: '营收目标' },
  { objectiveType: '2', objectiveName: '售卡目标' },
  { objectiveType: '3', objectiveName: '耗卡目标' },
  { objectiveType: '4', objectiveName: '拉新目标' },
]

/** A back end tells only those that are set, in any order; one that leaves out their types tells all, in ours. */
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

/** Whether it can be sent: a target that is left empty is none. */
export const isValidOrEmptyTarget = (value: Code | null | undefined): boolean => isMoneyOrEmpty(value || 0)

/** What is sent of a member of the staff. */
export const toStaffTargetPayload = (member: ShopUserTarget): ShopUserTarget => ({
  ...member,
  payCardAmount: Number(member.payCardAmount ?? 0),
  payOrderAmount: Number(member.payOrderAmount ?? 0),
})
