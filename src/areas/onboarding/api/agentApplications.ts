import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { t } from '@/locales'

export interface AgentApplication {
  /** Type code of the agent level for which the user applies. */
  type: number | string
  phone: string
  contactName: string
  /** SMS code that was sent to the phone. */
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

/**
 * Loads the status of the user's own application. 0: under review, 1: approved, 2: refused. `remark` is the reason for a refusal.
 */
export const getAgentApplyStatus = (): Promise<
  ReplyEnvelope<{ status: 0 | 1 | 2; remark?: string } | null>
> => restRequest({ url: '/admin/useragentapplyrecord' })
