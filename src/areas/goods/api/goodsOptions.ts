import { restRequest } from '@/api/clients/rest'
import { ReplyError } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { getUser } from '@/store/service'

/** A promise to buyers, such as fast refunds. */
interface BuyerGuarantee {
  id: string
  name: string
}

/** Fetches the guarantees that goods can have. The reply is a bare list, without an envelope. */
export const getEnsureList = (): Promise<BuyerGuarantee[] | null> =>
  restRequest({ url: '/mall/ensure/list', quiet: true })

/** Material that is used up when a service is performed, such as hair dye. */
interface ServiceConsumable {
  id: string
  name: string
}

export const getGoodsconsumables = (): Promise<ReplyEnvelope<ServiceConsumable[] | null>> =>
  restRequest({ url: '/mall/goodsconsumables/list' })

/** A form that customers fill in when they order the goods. */
interface OrderFormTemplate {
  id: string
  name: string
}

export const getRemarkGroup = (): Promise<ReplyEnvelope<OrderFormTemplate[] | null>> =>
  restRequest({ url: '/mall/remarkGroup/list', params: { name: '' } })

/** How commissions are shared. */
export interface CommissionRule {
  gid: string
  name: string
}

/** A good answer has `status` 0, `code` 0 or both. */
export interface CommissionRulesReply {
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
