/*
 * Loads the courier companies and the phone number of an order's courier. The company list goes
 * through `restRequest`, whereas the courier's reply comes from `dispatchRequest` and has to pass
 * through `parseLegacy` to become a `LegacyReply`.
 */
import { parseLegacy } from '@/api/clients/legacy'
import type { LegacyReply } from '@/api/clients/legacy'
import { dispatchRequest, restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

export interface ExpressCompany {
  id: string
  companyCode: string
  companyName: string
}

export const orderlogistics = (): Promise<ReplyEnvelope<ExpressCompany[]>> =>
  restRequest({ url: '/mall/expressCompany/list' })

/** Returns the phone number of an order's courier. `order_sn` is the order's `deliveryOrderSn`. */
export const getMotormanInfo = async (data: {
  order_sn: string
}): Promise<LegacyReply<{ phone: string } | null>> =>
  parseLegacy<LegacyReply<{ phone: string } | null>>(
    await dispatchRequest({ url: '/api/external/getMotormanInfo', data }),
  )
