import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'

/** What somebody has sent to become an agent. */
interface SubmittedAgentApplication {
  id: string
}

/** The applications of all users. The query begins with "?". */
export const getPage = (query: string): Promise<ReplyEnvelope<PagedReply<SubmittedAgentApplication>>> =>
  restRequest({ url: config.endpoints.agentApplications, params: query })
