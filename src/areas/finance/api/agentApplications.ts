import { restRequest } from '@/api/clients/rest'
import type { PagedReply } from '@/api/reply'
import { config } from '@/config'

/** Everybody's applications. Takes a ready query, which begins with "?". */
export const getPage = (params: string) =>
  restRequest<PagedReply<{ id: string }>>({ url: config.endpoints.agentApplications, params })
