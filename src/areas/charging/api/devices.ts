import { request } from '@/api/layers'
import type { Page } from '@/api/reply'

/** Binds a cloud printer to a shop. */
export const bindPrintDevice = (data: {
  shopId: string
  terminalNum: string
  terminalKey: string
  type: 3
  machineType: string
}) => request({ url: '/mall/printer/addPrint', method: 'POST', data })

export interface SiteFigures {
  deviceQuantity?: number
  orderQuantity?: number
  orderAmount?: number
}

/** The figures of charging sites; a shop of that trade is its own site. */
export const getSiteManageInfo = (data: { siteIds: string }) =>
  request<SiteFigures | null>({ url: '/charging-pile/chSiteManage/getSiteManageInfo', data })

interface PrintTask {
  task_id?: string
}

/** Starts a shop's cloud printer. */
export const printImage = (data: { shopId: string; imgUrl: string }) =>
  request<{ data?: PrintTask | null } | null>({ url: '/mall/printer/printImg', data, showLoading: true })

/** How far a print is: SUCCESS counts with the inner code 200 alone; any state but that and FAILURE is under way. */
export const getPrintingInfo = (data: { taskId: string; shopId: string }) =>
  request<{ code?: number | string; data?: { task_state?: string } | null } | null>({
    url: '/mall/printer/getTaskStatus',
    data,
    quiet: true,
  })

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
