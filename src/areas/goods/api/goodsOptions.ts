import { restRequest } from '@/api/clients/rest'
import { ReplyError } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import { getUser } from '@/store/service'

/** A promise to customers, e.g. fast refunds. */
interface BuyerGuarantee {
  id: string
  name: string
}

/** Fetches the guarantees that goods can have. The response is a plain array, without the usual `code` and `data` around it. */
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

/** A rule for how sales commissions are shared. */
export interface CommissionRule {
  gid: string
  name: string
}

/** Response with commission rules. If the request succeeded, `status` or `code` is 0, or both are. */
export interface CommissionRulesReply {
  status?: number
  code?: number
  msg?: string | null
  data?: CommissionRule[] | null
}

/** Fetches the commission rules of a shop. Without a `shopId`, returns the rules of the current shop. */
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
