import { dispatchRequest, restRequest } from '@/api/roads/rest'
import { unwrapped } from '@/api/roads/legacy'
import type { LegacyReply } from '@/api/roads/legacy'

export interface ExpressCompany {
  id: string
  companyCode: string
  companyName: string
}

export const orderlogistics = () => restRequest<ExpressCompany[]>({ url: '/mall/expressCompany/list' })

/** Who brings an order, by its `deliveryOrderSn`. */
export const getMotormanInfo = async (data: { order_sn: string }) =>
  unwrapped<LegacyReply<{ phone: string } | null>>(
    await dispatchRequest({ url: '/api/external/getMotormanInfo', data }),
  )
