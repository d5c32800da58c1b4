import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { getGroups } from '@/areas/goods/api/goodsOptions'

interface Brand {
  brandId: string
  brandName: string
  children?: Brand[] | null
}

export const getSelectNoShop = (): Promise<ReplyEnvelope<Brand[] | null>> =>
  restRequest({ url: '/mall/goodsbrand/selectNoShop' })

/** Those of the tenant, whatever the current shop. */
export const getGroupsList = () => getGroups('0')
