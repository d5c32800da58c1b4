import type { Parcel, Shipping, Waybill } from '../api/shipping'

const bears = (parcel: Parcel, { logisticsName, logisticsNo, remark }: Waybill) =>
  parcel.logisticsName === logisticsName &&
  (parcel.logisticsNo ?? '') === logisticsNo &&
  (parcel.remark ?? '') === remark

/** Whether an order's items have gone out under this waybill. Its parcels name their goods, not the items. */
export const isSent = (shipping: Shipping | null, orderItemIds: readonly string[], waybill: Waybill) =>
  Boolean(shipping?.sendGoodsSpuInfo?.some((parcel) => bears(parcel, waybill))) &&
  !shipping?.noSendGoodsSpuInfo?.spuList?.some((item) => orderItemIds.includes(item.orderItemId))

/** Whether a parcel has this waybill now. */
export const isCorrected = (shipping: Shipping | null, parcelId: string, waybill: Waybill) =>
  Boolean(
    shipping?.sendGoodsSpuInfo?.some(
      (parcel) => parcel.logisticsOrderId === parcelId && bears(parcel, waybill),
    ),
  )
