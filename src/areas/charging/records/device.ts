import type { Code } from '@/common/codes'
import type { Figure } from './site'

export interface IotChargingDevice {
  id: string
  deviceCode?: string | null
  /** Name of the device's site. Empty if the device isn't installed yet. */
  siteName?: string | null
  orderOfThisMonth?: Figure
  cumulativeOrders?: Figure
  cumulativeOrderAmount?: Figure
  /** The device's charging connectors. Lists of devices don't contain this field. */
  chargingChildDeviceModels?: ChargingGun[] | null
  chOrderInfoModelList?: DeviceOrder[] | null
}

export interface ChargingGun {
  id: string
  qrCodePath?: string | null
  /** Duration of the current charge in minutes. */
  chargingTime?: Figure
  /** Electricity of the current charge in kWh. */
  chargingElectricityQuantity?: Figure
  /** 0: idle, other values: charging. */
  status?: Code | null
}

interface DeviceOrder {
  orderNo?: string | null
  time?: Figure
  payAmount?: Figure
}
