import { request } from '@/api/layers'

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
