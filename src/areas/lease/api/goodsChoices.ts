import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { getGroups } from '@/areas/goods/api/goodsOptions'
import type { CommissionRulesReply } from '@/areas/goods/api/goodsOptions'

/** A brand of the whole tenant, whatever the current shop. */
interface Brand {
  brandId: string
  brandName: string
  children?: Brand[] | null
}

export const getSelectNoShop = (): Promise<ReplyEnvelope<Brand[] | null>> =>
  restRequest({ url: '/mall/goodsbrand/selectNoShop' })

/** Fetches the commission rules of the whole tenant, whatever the current shop. */
export const getGroupsList = (): Promise<CommissionRulesReply> => getGroups('0')
