import { is, isOn } from '@/common/codes'

interface TenantAppointmentConfig {
  allowRobOrder?: boolean
  allowAddShareTechnician?: boolean
  enableShareTechnician?: boolean
  modes?: string[] | null
}

const allowEverything: TenantAppointmentConfig = {
  allowRobOrder: true,
  allowAddShareTechnician: true,
  enableShareTechnician: true,
}

/** How a tenant works with appointments. */
export interface AppointmentSettings {
  /** Shopkeepers decide who serves. */
  canShopAssign: boolean
  /** Whom the pool can offer an order to: the technicians that the shop works with, or all. */
  offers: { partners: boolean; all: boolean }
  /** The app starts and ends each service; elsewhere the customer's code is scanned. */
  startsServicesInApp: boolean
}

/** Where nothing is configured, everything is allowed. */
export function toAppointmentSettings(
  value: TenantAppointmentConfig | null | undefined,
): AppointmentSettings {
  const { allowRobOrder, allowAddShareTechnician, enableShareTechnician, modes } = value || allowEverything
  return {
    canShopAssign: isOn(enableShareTechnician),
    offers: { partners: isOn(allowAddShareTechnician), all: isOn(allowRobOrder) },
    startsServicesInApp: is(modes?.[0], 'share', 'baby'),
  }
}
