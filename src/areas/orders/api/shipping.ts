import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface ShippedGoods {
  id: string
  picUrl?: string | null
  spuName?: string
  /** Empty for goods with one spec. */
  skuInfo?: string | null
  /** How many; of goods that are in a parcel nobody says it. */
  num?: number | null
}

/** An item of an order that has not been sent. */
export interface UnsentItem extends ShippedGoods {
  orderItemId: string
  paymentPrice?: number | string
}

/** What has been sent of an order at once. */
export interface Parcel {
  logisticsOrderId: string
  logisticsName?: string
  logisticsNo?: string | null
  spuList?: ShippedGoods[] | null
  createUserName?: string
  createTime?: string
  remark?: string | null
}

export interface Shipping {
  sendGoodsInfo?: { userName?: string; userPhone?: string; address?: string; payTime?: string } | null
  noSendGoodsSpuInfo?: { spuList?: UnsentItem[] | null } | null
  sendGoodsSpuInfo?: Parcel[] | null
}

export const getSendGoodsInfo = (orderId: string): Promise<ReplyEnvelope<Shipping | null>> =>
  restRequest({ url: path`/mall/orderinfo/sendGoods/detail/${orderId}` })

export interface Waybill {
  logisticsCode: string
  logisticsName: string
  logisticsNo: string
  remark: string
}

/** Sends some items of an order in one parcel. */
export const sendOrder = (
  parcel: Waybill & { orderId: string; orderItemIds: string[] },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/sendGoods', method: 'POST', data: parcel })

/** Corrects the waybill of a parcel. */
export const updateGoodsLogisticsNo = (
  waybill: Waybill & { logisticsOrderId: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/updateGoodsLogisticsNo', method: 'POST', data: waybill })

/** Where a parcel has been, the newest first. */
export interface Tracking {
  details?: { logisticsTime: string; logisticsInformation: string }[] | null
}

export const getOrderLogisticsDetail = (parcelId: string): Promise<ReplyEnvelope<Tracking | null>> =>
  restRequest({
    url: path`/mall/orderinfo/getOrderLogisticsDetail/${parcelId}`,
  })
