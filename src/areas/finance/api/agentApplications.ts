import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'

interface SubmittedAgentApplication {
  id: string
}

/** Loads the applications of all users who want to become agents. The query begins with "?". */
export const getPage = (query: string): Promise<ReplyEnvelope<PagedReply<SubmittedAgentApplication>>> =>
  restRequest({ url: config.endpoints.agentApplications, params: query })
