import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { RechargeOption } from './wallet'

/** The platform's own options; the consumer mall has others. */
export const getInvestList = (data: {
  current: number
  size: number
}): Promise<ReplyEnvelope<PagedReply<RechargeOption>>> =>
  restRequest({ url: '/mall/investOption/list/page', data })
