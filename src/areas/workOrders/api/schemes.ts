import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Scheme } from '../records/scheme'

const post = { httpMethod: 'POST' } as const

/** Each one that is submitted is new, also after a refusal. */
export const addScheme = (scheme: Omit<Scheme, 'status' | 'remarks'>) => {
  const { order_id, ...content } = scheme
  return workOrderRequest(
    'OrderMatching.order_WorkProgrammeCmd',
    { cmd: 'add', order_id, status: '0', ...content },
    post,
  )
}

/** Those of an order; the one that counts comes first. */
export const getSchemes = (orderId: string): Promise<ScriptReply<{ list?: Scheme[] | null } | null>> =>
  workOrderRequest(
    'OrderMatching.order_GetWorkProgrammeList',
    { page: 1, limit: 999, field_name: 'order_id', field_value: orderId },
    { ...post, writes: false },
  )
