import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'

export interface AgentLevel {
  type: number | string
  name: string
}

/** Loads the levels that agents and members can have. */
export const getAgentLeaveList = (): Promise<
  DistributionReply<{ agent?: AgentLevel[]; member?: AgentLevel[] }>
> => distributionRequest('/dis/admin/site/level')

export interface UserTag {
  id: string
  name: string
}

/** Lists all available tags, or only the tags of one customer if `userId` is given. */
export const getUsertagList = (
  data: { size: number } | { userId: string },
): Promise<ReplyEnvelope<PagedReply<UserTag>>> => restRequest({ url: '/mall/usertag/page', data })

export const setUsertagrelation = (addedTag: { userId: string; tagId: string | undefined }) =>
  restRequest({ url: '/mall/usertagrelation', method: 'POST', data: addedTag })
