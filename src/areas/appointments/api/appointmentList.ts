import { restRequest } from '@/api/clients/rest'
import type { ScriptReply } from '@/api/reply'

/**
 * Loads a page of appointments or shift plans. Unlike `scriptRequest`, this request isn't signed, and `tenant_id` isn't added to
 * its data, so the caller has to pass `tenant_id`.
 */
export const getAppointmentList = <Row>(
  data: { method: string; tenant_id: string; page: number; limit: number } & Readonly<
    Record<string, string | number | undefined>
  >,
): Promise<ScriptReply<{ list: Row[]; count: number }>> =>
  restRequest<unknown, ScriptReply<{ list: Row[]; count: number }>>({ url: '/php/router/admin', data })
