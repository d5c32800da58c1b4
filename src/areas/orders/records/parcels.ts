import type { Parcel, Shipping, Waybill } from '../api/shipping'

const hasWaybill = (parcel: Parcel, { logisticsName, logisticsNo, remark }: Waybill) =>
  parcel.logisticsName === logisticsName &&
  (parcel.logisticsNo ?? '') === logisticsNo &&
  (parcel.remark ?? '') === remark

/**
 * Whether the items were sent with this waybill. Parcels don't contain item ids, so this also checks that the items are no longer
 * listed as unsent.
 */
export const areItemsSent = (
  shipping: Shipping | null,
  orderItemIds: readonly string[],
  waybill: Waybill,
): boolean =>
  Boolean(shipping?.sendGoodsSpuInfo?.some((parcel) => hasWaybill(parcel, waybill))) &&
  !shipping?.noSendGoodsSpuInfo?.spuList?.some((item) => orderItemIds.includes(item.orderItemId))

export const isWaybillUpdated = (shipping: Shipping | null, parcelId: string, waybill: Waybill): boolean =>
  Boolean(
    shipping?.sendGoodsSpuInfo?.some(
      (parcel) => parcel.logisticsOrderId === parcelId && hasWaybill(parcel, waybill),
    ),
  )
