import { isEquivalent } from '@/common/compare'
import type { Shipping, Waybill } from '../api/shipping'

/** Whether some of these items haven't been sent yet. */
export const hasUnsentItem = (shipping: Shipping, orderItemIds: readonly string[]): boolean =>
  Boolean(shipping.noSendGoodsSpuInfo?.spuList?.some((item) => orderItemIds.includes(item.orderItemId)))

/** Whether an order has a parcel with this waybill. If `parcelId` is given, only this parcel is checked. */
export const hasParcelWith = (shipping: Shipping | null, waybill: Waybill, parcelId?: string): boolean =>
  Boolean(
    shipping?.sendGoodsSpuInfo?.some(
      (parcel) =>
        (!parcelId || parcel.logisticsOrderId === parcelId) &&
        isEquivalent(waybill, { logisticsNo: '', remark: '', ...parcel }),
    ),
  )
