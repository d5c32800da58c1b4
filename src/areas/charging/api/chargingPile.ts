import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { ChOccupyOrderInfo, ChOrderInfo } from '../records/chargeOrder'
import type { IotChargingDevice } from '../records/device'
import type { ChSite, DeviceData, FeeData, OrderData, SiteManageInfo, TransData } from '../records/site'

const get = <Data>(name: string, params?: object) =>
  restRequest<Data | null>({ url: `/charging-pile/${name}`, params })

const page = <Row>(name: string, params: Page & object) => get<PagedReply<Row>>(`${name}/page`, params)

/** With an `id` it finds that one. */
export const getSiteList = (params: Page & { id?: string }) => page<ChSite>('chSite', params)

export const getDeviceList = (params: Page & { siteId?: string }) =>
  page<IotChargingDevice>('iotChargingDevice', params)

/** With its guns and orders. */
export const getDeviceDetail = (id: string) => get<IotChargingDevice>(path`iotChargingDevice/${id}`)

export interface OrderFilter {
  orderNo?: string
  status?: string
}

export const getChargeOrderList = (params: Page & OrderFilter & { siteId?: string }) =>
  page<ChOrderInfo>('chOrderInfo', params)

export const getOccupyOrderList = (params: Page & OrderFilter) =>
  page<ChOccupyOrderInfo>('chOccupyOrderInfo', params)

/** What the boards compare: today with yesterday, or this month with the last. */
export type Unit = 'day' | 'month'

export const getSiteManageInfo = (params: { siteIds: string }) =>
  get<SiteManageInfo>('chSiteManage/getSiteManageInfo', params)

export const getTransData = (params: { siteIds: string; type: Unit }) =>
  get<TransData>('chSiteManage/getTransData', params)

export const orderData = (params: { siteId: string }) => get<OrderData>('tabulateData/orderData', params)

export const deviceData = (params: { siteId: string }) => get<DeviceData>('tabulateData/deviceData', params)

export const feeData = (params: { siteId: string; timeUnit: Unit }) =>
  get<FeeData>('tabulateData/feeData', params)
