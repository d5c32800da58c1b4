import { workOrderRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { WorkOrderScheme } from '../records/scheme'

const post = { httpMethod: 'POST' } as const

/**
 * Sends the customer a proposal for a work order. If the customer refuses, the worker sends a new proposal instead of changing
 * the old one.
 */
export const addWorkOrderScheme = (scheme: Omit<WorkOrderScheme, 'status' | 'remarks'>) => {
  const { order_id, ...content } = scheme
  return workOrderRequest(
    'OrderMatching.order_WorkProgrammeCmd',
    { cmd: 'add', order_id, status: '0', ...content },
    post,
  )
}

/** Loads the worker's proposals for an order, newest first. */
export const getWorkOrderSchemes = (
  orderId: string,
): Promise<ScriptReply<{ list?: WorkOrderScheme[] | null } | null>> =>
  workOrderRequest(
    'OrderMatching.order_GetWorkProgrammeList',
    { page: 1, limit: 999, field_name: 'order_id', field_value: orderId },
    { ...post, writes: false },
  )
