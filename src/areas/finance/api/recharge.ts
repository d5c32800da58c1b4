import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { RechargeOption } from './wallet'

/**
 * Loads the amounts that the platform offers for topping up a balance. The function with the same name in `wallet.ts` loads the
 * amounts of the consumer mall.
 */
export const getInvestList = (data: {
  current: number
  size: number
}): Promise<ReplyEnvelope<PagedReply<RechargeOption>>> =>
  restRequest({ url: '/mall/investOption/list/page', data })
