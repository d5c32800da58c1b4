import { restRequest } from '@/api/clients/rest'
import type { Page } from '@/api/reply'

/** A device of the IoT service; lists call it by its `deviceName`. */
export interface IotDevice {
  deviceId: string
  deviceName?: string | null
}

export interface IotProduct {
  id: string
  name: string
}

export const getDevicesList = (params: Page) =>
  restRequest<{ records?: IotDevice[] | null } | null>({ url: '/qv/devices/list', params })

export const getIotProductList = (params: Page) =>
  restRequest<{ records?: IotProduct[] | null } | null>({ url: '/qv/product/list', params })

export const addDevices = (data: { deviceId: string; name: string; productId: number }) =>
  restRequest({ url: '/qv/devices/add', method: 'POST', data })
