import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

export interface ShippedGoods {
  id: string
  picUrl?: string | null
  spuName?: string
  /** Empty for goods with a single SKU. */
  skuInfo?: string | null
  /** Quantity. Missing for goods that are already in a parcel. */
  num?: number | null
}

export interface UnsentItem extends ShippedGoods {
  orderItemId: string
  paymentPrice?: number | string
}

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

/** Marks items of an order as sent in one parcel. */
export const sendOrder = (
  parcel: Waybill & { orderId: string; orderItemIds: string[] },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/sendGoods', method: 'POST', data: parcel })

/** Corrects the courier, the tracking number and the remark of a parcel. */
export const updateGoodsLogisticsNo = (
  waybill: Waybill & { logisticsOrderId: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/orderinfo/updateGoodsLogisticsNo', method: 'POST', data: waybill })

/** Tracking events of a parcel, latest first. */
export interface Tracking {
  details?: { logisticsTime: string; logisticsInformation: string }[] | null
}

export const getOrderLogisticsDetail = (parcelId: string): Promise<ReplyEnvelope<Tracking | null>> =>
  restRequest({
    url: path`/mall/orderinfo/getOrderLogisticsDetail/${parcelId}`,
  })
