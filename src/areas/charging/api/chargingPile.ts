import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { OverstayFeeOrder, ChargingOrder } from '../records/chargeOrder'
import type { IotChargingDevice } from '../records/device'
import type {
  ChargingSite,
  DeviceCountsByState,
  ChargingFeeComparison,
  SiteIncomeSummary,
  ChargingSiteTotals,
  SiteIncomeComparison,
} from '../records/site'

const get = <Data>(name: string, params?: object) =>
  restRequest<Data | null>({ url: `/charging-pile/${name}`, params })

const page = <Row>(name: string, params: Page & object) => get<PagedReply<Row>>(`${name}/page`, params)

/** Loads a page of charging sites. With an `id`, loads only that site. */
export const getSiteList = (
  params: Page & { id?: string },
): Promise<ReplyEnvelope<PagedReply<ChargingSite> | null>> => page<ChargingSite>('chSite', params)

export const getDeviceList = (
  params: Page & { siteId?: string },
): Promise<ReplyEnvelope<PagedReply<IotChargingDevice> | null>> =>
  page<IotChargingDevice>('iotChargingDevice', params)

/** Loads a charging device with its connectors and orders. */
export const getDeviceDetail = (id: string): Promise<ReplyEnvelope<IotChargingDevice | null>> =>
  get<IotChargingDevice>(path`iotChargingDevice/${id}`)

export interface OrderFilter {
  orderNo?: string
  status?: string
}

export const getChargeOrderList = (
  params: Page & OrderFilter & { siteId?: string },
): Promise<ReplyEnvelope<PagedReply<ChargingOrder> | null>> => page<ChargingOrder>('chOrderInfo', params)

export const getOccupyOrderList = (
  params: Page & OrderFilter,
): Promise<ReplyEnvelope<PagedReply<OverstayFeeOrder> | null>> =>
  page<OverstayFeeOrder>('chOccupyOrderInfo', params)

/** Period that the dashboards compare: today with yesterday, or this month with last month. */
export type DayOrMonth = 'day' | 'month'

export const getSiteManageInfo = (params: {
  siteIds: string
}): Promise<ReplyEnvelope<ChargingSiteTotals | null>> =>
  get<ChargingSiteTotals>('chSiteManage/getSiteManageInfo', params)

export const getTransData = (params: {
  siteIds: string
  type: DayOrMonth
}): Promise<ReplyEnvelope<SiteIncomeComparison | null>> =>
  get<SiteIncomeComparison>('chSiteManage/getTransData', params)

export const orderData = (params: { siteId: string }): Promise<ReplyEnvelope<SiteIncomeSummary | null>> =>
  get<SiteIncomeSummary>('tabulateData/orderData', params)

export const deviceData = (params: { siteId: string }): Promise<ReplyEnvelope<DeviceCountsByState | null>> =>
  get<DeviceCountsByState>('tabulateData/deviceData', params)

export const feeData = (params: {
  siteId: string
  timeUnit: DayOrMonth
}): Promise<ReplyEnvelope<ChargingFeeComparison | null>> =>
  get<ChargingFeeComparison>('tabulateData/feeData', params)
