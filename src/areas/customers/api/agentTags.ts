import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'

export interface AgentLevel {
  type: number | string
  name: string
}

/** The levels that agents and members of the distribution can have. */
export const getAgentLeaveList = (): Promise<
  DistributionReply<{ agent?: AgentLevel[]; member?: AgentLevel[] }>
> => distributionRequest('/dis/admin/site/level')

export interface UserTag {
  id: string
  name: string
}

/** The tags that customers can have; with `userId` those that one has. */
export const getUsertagList = (
  data: { size: number } | { userId: string },
): Promise<ReplyEnvelope<PagedReply<UserTag>>> => restRequest({ url: '/mall/usertag/page', data })

export const setUsertagrelation = (addedTag: { userId: string; tagId: string | undefined }) =>
  restRequest({ url: '/mall/usertagrelation', method: 'POST', data: addedTag })
