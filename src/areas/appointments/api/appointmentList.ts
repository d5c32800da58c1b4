import { restRequest } from '@/api/clients/rest'
import type { ScriptReply } from '@/api/reply'

/**
 * Loads a page of appointments or shift plans. This request doesn't contain the tenant's id automatically, so the caller has to
 * pass the id.
 */
export const getAppointmentList = <Row>(
  data: { method: string; tenant_id: string; page: number; limit: number } & Readonly<
    Record<string, string | number | undefined>
  >,
): Promise<ScriptReply<{ list: Row[]; count: number }>> =>
  restRequest<unknown, ScriptReply<{ list: Row[]; count: number }>>({ url: '/php/router/admin', data })
