import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'

/** Everybody's applications. Takes a ready query, which begins with "?". */
export const getPage = (params: string): Promise<ReplyEnvelope<PagedReply<{ id: string }>>> =>
  restRequest({ url: config.endpoints.agentApplications, params })
