import { restRequest } from '@/api/clients/rest'
import type { Page, ReplyEnvelope } from '@/api/reply'

/** A device that is registered with the IoT service. */
export interface IotDevice {
  deviceId: string
  deviceName?: string | null
}

export interface IotProduct {
  id: string
  name: string
}

export const getDevicesList = (
  params: Page,
): Promise<ReplyEnvelope<{ records?: IotDevice[] | null } | null>> =>
  restRequest({ url: '/qv/devices/list', params })

export const getIotProductList = (
  params: Page,
): Promise<ReplyEnvelope<{ records?: IotProduct[] | null } | null>> =>
  restRequest({ url: '/qv/product/list', params })

export const addDevices = (data: {
  deviceId: string
  name: string
  productId: number
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/qv/devices/add', method: 'POST', data })
