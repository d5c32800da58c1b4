import type { Code } from '@/common/codes'
import type { Figure } from './site'

/** A charging device. */
export interface IotChargingDevice {
  id: string
  deviceCode?: string | null
  /** Where it stands; empty while it stands nowhere. */
  siteName?: string | null
  orderOfThisMonth?: Figure
  cumulativeOrders?: Figure
  cumulativeOrderAmount?: Figure
  /** Only the device by itself has these. */
  chargingChildDeviceModels?: ChargingGun[] | null
  chOrderInfoModelList?: DeviceOrder[] | null
}

export interface ChargingGun {
  id: string
  qrCodePath?: string | null
  /** Minutes and kWh of the charge that is under way. */
  chargingTime?: Figure
  chargingElectricityQuantity?: Figure
  /** 0 is idle, anything else charging. */
  status?: Code | null
}

interface DeviceOrder {
  orderNo?: string | null
  time?: Figure
  payAmount?: Figure
}
