import { type Code, codeText } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'

/** What a customer wishes for, or suffers from, and how far the shop is with it. */
export interface CustomerDemand {
  id: string
  fileId?: string | null
  userId?: string | null
  shopId?: string | null
  /** Who has saved it last, by the name that he signs in with. */
  commitUserId?: string | null
  description?: string | null
  /** One of `demandSolutions`, as text. */
  resolveWay?: string | null
  state?: Code | null
  /** Its word, as the form has shown it. */
  $state?: string
  createTime?: string | null
  /** How many plans were made for it. */
  planCount?: Code | null
  nickname?: string | null
}

export const demandSolutions = ['医美', '生美', '大健康'] as const

export const demandStates = { 1: '待跟进', 2: '跟进中', 3: '已满足' } as const

/** One that is not stored yet has no `id`. */
export type DemandDraft = Partial<CustomerDemand>

export const validateDemand = ({ description, resolveWay, state }: DemandDraft): FieldErrors => ({
  description: !description?.trim() && '请输入需求描述',
  resolveWay: !resolveWay && '请选择需求途径',
  state: !Number(state) && '请选择跟进状态',
})

/** Whoever saves it last answers for it. */
export const toDemandPayload = (
  draft: DemandDraft,
  context: Pick<CustomerDemand, 'userId' | 'fileId' | 'shopId' | 'commitUserId'>,
): DemandDraft => ({ ...draft, $state: codeText(draft.state, demandStates), ...context })
