import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** A question of a form with the customer's answer. `type` determines how the answer is shown. */
export type AnsweredFormItem = { name: string } & (
  | { type: 1 | 2 | 3; value: string[] }
  | { type: 4; value: { key: string; value: string }[] }
  | { type: 5; value: { key: string; value: string[] }[] }
  | { type: 6 | 8; value: { url: string }[] }
  | { type: 7; value: { type: 'video' | 'file'; path: string; name: string }[] }
)

/** Loads a form that a customer has filled in. `id` is the `from_id` of the ordered service. */
export const getFormDetail = (id: string): Promise<ReplyEnvelope<AnsweredFormItem[]>> =>
  restRequest({ url: path`/mall/remarkGroupUseRecord/item/${id}` })
