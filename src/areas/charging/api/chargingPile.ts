import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { ChOccupyOrderInfo, ChOrderInfo } from '../records/chargeOrder'
import type { IotChargingDevice } from '../records/device'
import type { ChSite, DeviceData, FeeData, OrderData, SiteManageInfo, TransData } from '../records/site'

const get = <Data>(name: string, params?: object) =>
  restRequest<Data | null>({ url: `/charging-pile/${name}`, params })

const page = <Row>(name: string, params: Page & object) => get<PagedReply<Row>>(`${name}/page`, params)

/** With an `id` it finds that one. */
export const getSiteList = (
  params: Page & { id?: string },
): Promise<ReplyEnvelope<PagedReply<ChSite> | null>> => page<ChSite>('chSite', params)

export const getDeviceList = (
  params: Page & { siteId?: string },
): Promise<ReplyEnvelope<PagedReply<IotChargingDevice> | null>> =>
  page<IotChargingDevice>('iotChargingDevice', params)

/** With its guns and orders. */
export const getDeviceDetail = (id: string): Promise<ReplyEnvelope<IotChargingDevice | null>> =>
  get<IotChargingDevice>(path`iotChargingDevice/${id}`)

export interface OrderFilter {
  orderNo?: string
  status?: string
}

export const getChargeOrderList = (
  params: Page & OrderFilter & { siteId?: string },
): Promise<ReplyEnvelope<PagedReply<ChOrderInfo> | null>> => page<ChOrderInfo>('chOrderInfo', params)

export const getOccupyOrderList = (
  params: Page & OrderFilter,
): Promise<ReplyEnvelope<PagedReply<ChOccupyOrderInfo> | null>> =>
  page<ChOccupyOrderInfo>('chOccupyOrderInfo', params)

/** What the boards compare: today with yesterday, or this month with the last. */
export type Unit = 'day' | 'month'

export const getSiteManageInfo = (params: {
  siteIds: string
}): Promise<ReplyEnvelope<SiteManageInfo | null>> =>
  get<SiteManageInfo>('chSiteManage/getSiteManageInfo', params)

export const getTransData = (params: {
  siteIds: string
  type: Unit
}): Promise<ReplyEnvelope<TransData | null>> => get<TransData>('chSiteManage/getTransData', params)

export const orderData = (params: { siteId: string }): Promise<ReplyEnvelope<OrderData | null>> =>
  get<OrderData>('tabulateData/orderData', params)

export const deviceData = (params: { siteId: string }): Promise<ReplyEnvelope<DeviceData | null>> =>
  get<DeviceData>('tabulateData/deviceData', params)

export const feeData = (params: { siteId: string; timeUnit: Unit }): Promise<ReplyEnvelope<FeeData | null>> =>
  get<FeeData>('tabulateData/feeData', params)
