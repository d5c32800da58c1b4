import { type Code, codeText } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'

/** A customer's wish or complaint, and how far the shop has dealt with it. */
export interface CustomerDemand {
  id: string
  fileId?: string | null
  userId?: string | null
  shopId?: string | null
  /** User name of the person who last saved the demand. */
  commitUserId?: string | null
  description?: string | null
  /** How the shop resolves the demand. One of `demandSolutions`. */
  resolveWay?: string | null
  state?: Code | null
  /** Name of the `state`, as shown in the form. */
  $state?: string
  createTime?: string | null
  /** Number of service plans for the demand. */
  planCount?: Code | null
  nickname?: string | null
}

export const demandSolutions = ['医美', '生美', '大健康'] as const

export const demandStates = { 1: '待跟进', 2: '跟进中', 3: '已满足' } as const

/** Form data of a demand. A new demand has no `id`. */
export type DemandDraft = Partial<CustomerDemand>

export const validateDemand = ({ description, resolveWay, state }: DemandDraft): FieldErrors => ({
  description: !description?.trim() && '请输入需求描述',
  resolveWay: !resolveWay && '请选择需求途径',
  state: !Number(state) && '请选择跟进状态',
})

/** Returns the fields to save. `commitUserId` is always the user who saves the demand, even if a colleague recorded it. */
export const toDemandPayload = (
  draft: DemandDraft,
  context: Pick<CustomerDemand, 'userId' | 'fileId' | 'shopId' | 'commitUserId'>,
): DemandDraft => ({ ...draft, $state: codeText(draft.state, demandStates), ...context })
