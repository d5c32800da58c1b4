import { request } from '@/api/layers'
import type { ScriptReply } from '@/api/reply'
import { config } from '@/config'

/** Questions that a customer has paid a technician for. */
export interface ConsultationOrder {
  id: string
  order_id: string
  avatar?: string
  name: string
  created_at: string
  price: number
}

export const serviceOrderList = (fields: { technician_user_id: string; page: number; limit: number }) =>
  request<unknown, ScriptReply<{ list: ConsultationOrder[]; count: number }>>({
    url: '/php/router/rest',
    method: 'POST',
    data: { tenant_id: config.tenant_id, method: 'appoint.serviceOrderList', ...fields },
  })
