import { restRequest } from '@/api/clients/rest'
import type { ScriptReply } from '@/api/reply'

/** The script service's appointments and shift plans, which need no signature here. The caller names the tenant. */
export const getAppointmentList = <Row>(
  data: { method: string; tenant_id: string; page: number; limit: number } & Readonly<
    Record<string, string | number | undefined>
  >,
): Promise<ScriptReply<{ list: Row[]; count: number }>> =>
  restRequest<unknown, ScriptReply<{ list: Row[]; count: number }>>({ url: '/php/router/admin', data })
