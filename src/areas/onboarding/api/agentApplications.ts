import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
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
export const getAgentApplyStatus = (): Promise<
  ReplyEnvelope<{ status: 0 | 1 | 2; remark?: string } | null>
> => restRequest({ url: '/admin/useragentapplyrecord' })
