import { restRequest } from '@/api/clients/rest'
import { ReplyError } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { getUser } from '@/store/service'

/** What goods can be given. */
export interface GoodsOption {
  id: string
  name: string
}

/** What the shop vouches for, such as fast refunds: a bare list, without an envelope. */
export const getEnsureList = (): Promise<GoodsOption[] | null> =>
  restRequest({ url: '/mall/ensure/list', quiet: true })

/** What services use up. */
export const getGoodsconsumables = (): Promise<ReplyEnvelope<GoodsOption[] | null>> =>
  restRequest({ url: '/mall/goodsconsumables/list' })

/** The forms that customers fill in with an order. */
export const getRemarkGroup = (): Promise<ReplyEnvelope<GoodsOption[] | null>> =>
  restRequest({ url: '/mall/remarkGroup/list', params: { name: '' } })

/** How commissions are shared. */
export interface CommissionRule {
  gid: string
  name: string
}

/** A good answer has `status` 0, `code` 0 or both. */
interface CommissionRulesReply {
  status?: number
  code?: number
  msg?: string | null
  data?: CommissionRule[] | null
}

/** Without a `shopId` those of the shop that is worked in. */
export const getGroups = (shopId?: string): Promise<CommissionRulesReply> =>
  restRequest({
    url: '/dis/admin/rule/groups',
    header: { site: getUser()?.tenantId },
    shop: () => shopId,
  })

export function unwrapCommissionRules({ status, code, msg, data }: CommissionRulesReply): CommissionRule[] {
  if (![status, code].includes(0)) throw new ReplyError(msg)
  return data ?? []
}
