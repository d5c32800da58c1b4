import { distributionRequest } from '@/api/clients/distribution'
import { restRequest } from '@/api/clients/rest'
import type { PagedReply } from '@/api/reply'
import { config } from '@/config'
import { t } from '@/locales'

/** What somebody hands in who wants to become an agent. */
export interface AgentApplication {
  /** The `type` of the level. */
  type: number | string
  phone: string
  contactName: string
  /** The one sent to the phone. */
  code: string
  remark: string
}

export const useragentapplyrecord = (data: AgentApplication) =>
  restRequest({
    url: '/mall/useragentapplyrecord/shop',
    method: 'POST',
    data,
    loadingText: t('applyAgent.Onemoment'),
  })

/** How the user's own application stands: 0 under review, 1 approved, 2 refused, and why. */
export const getAgentApplyStatus = () =>
  restRequest<{ status: 0 | 1 | 2; remark?: string } | null>({ url: '/admin/useragentapplyrecord' })

/** Everybody's applications. Takes a ready query, which begins with "?". */
export const getPage = (params: string) =>
  restRequest<PagedReply<{ id: string }>>({ url: config.endpoints.agentApplications, params })

export interface AgentLevel {
  type: number | string
  name: string
}

/** The levels that agents and members of the distribution can have. */
export const getAgentLeaveList = () =>
  distributionRequest<{ agent?: AgentLevel[]; member?: AgentLevel[] }>('/dis/admin/site/level')

export interface UserTag {
  id: string
  name: string
}

/** The tags that customers can have; with `userId` those that one has. */
export const getUsertagList = (data: { size: number } | { userId: string }) =>
  restRequest<PagedReply<UserTag>>({ url: '/mall/usertag/page', data })

export const setUsertagrelation = (data: { userId: string; tagId?: string }) =>
  restRequest({ url: '/mall/usertagrelation', method: 'POST', data })
