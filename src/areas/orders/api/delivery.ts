import { dispatchRequest, request } from '@/api/layers'
import { unwrapped } from '@/api/util/legacy'
import type { LegacyReply } from '@/api/util/legacy'

export interface ExpressCompany {
  id: string
  companyCode: string
  companyName: string
}

export const orderlogistics = () => request<ExpressCompany[]>({ url: '/mall/expressCompany/list' })

/** Who brings an order, by its `deliveryOrderSn`. */
export const getMotormanInfo = async (data: { order_sn: string }) =>
  unwrapped<LegacyReply<{ phone: string } | null>>(
    await dispatchRequest({ url: '/api/external/getMotormanInfo', data, showLoading: true }),
  )
