import type { Parcel, Shipping, Waybill } from '../api/shipping'

const hasWaybill = (parcel: Parcel, { logisticsName, logisticsNo, remark }: Waybill) =>
  parcel.logisticsName === logisticsName &&
  (parcel.logisticsNo ?? '') === logisticsNo &&
  (parcel.remark ?? '') === remark

/** Whether an order's items have gone out under this waybill. Its parcels name their goods, not the items. */
export const areItemsSent = (
  shipping: Shipping | null,
  orderItemIds: readonly string[],
  waybill: Waybill,
): boolean =>
  Boolean(shipping?.sendGoodsSpuInfo?.some((parcel) => hasWaybill(parcel, waybill))) &&
  !shipping?.noSendGoodsSpuInfo?.spuList?.some((item) => orderItemIds.includes(item.orderItemId))

/** Whether a parcel has this waybill now. */
export const isWaybillUpdated = (shipping: Shipping | null, parcelId: string, waybill: Waybill): boolean =>
  Boolean(
    shipping?.sendGoodsSpuInfo?.some(
      (parcel) => parcel.logisticsOrderId === parcelId && hasWaybill(parcel, waybill),
    ),
  )
