/*
 * Reads pages of IoT devices and products and registers new devices. The reply types allow for
 * missing data and for a missing or null `records`, so callers have to handle both before using a
 * list.
 */
import { request } from '@/api/layers'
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
  request<{ records?: IotDevice[] | null } | null>({ url: '/qv/devices/list', params })

export const getIotProductList = (params: Page) =>
  request<{ records?: IotProduct[] | null } | null>({ url: '/qv/product/list', params })

export const addDevices = (data: { deviceId: string; name: string; productId: number }) =>
  request({ url: '/qv/devices/add', method: 'POST', data })
