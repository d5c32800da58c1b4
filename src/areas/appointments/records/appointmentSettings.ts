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

export interface AppointmentSettings {
  /** Whether shop owners decide which worker serves the customer. */
  canShopAssign: boolean
  /** Which technicians can take a shop's appointments from the pool: only partners of the shop, or all. */
  offers: { partners: boolean; all: boolean }
  /** Whether technicians start and end services in the app. Otherwise, the shop scans the customer's QR code. */
  startsServicesInApp: boolean
}

/** Converts the tenant's configuration to settings. Without a configuration, everything is allowed. */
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
