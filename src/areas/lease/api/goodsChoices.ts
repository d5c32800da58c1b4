import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { getGroups } from '@/areas/goods/api/goodsOptions'
import type { CommissionRulesReply } from '@/areas/goods/api/goodsOptions'

/** A brand of the tenant. All shops of the tenant have the same brands. */
interface TenantBrand {
  brandId: string
  brandName: string
  children?: TenantBrand[] | null
}

export const getSelectNoShop = (): Promise<ReplyEnvelope<TenantBrand[] | null>> =>
  restRequest({ url: '/mall/goodsbrand/selectNoShop' })

/** Fetches the commission rules of the whole tenant (shop id 0), not only the rules of the current shop. */
export const getGroupsList = (): Promise<CommissionRulesReply> => getGroups('0')
