import { sampleIdGenerator } from '../../framework/values.ts'
import type { Shop } from '../shop/shops.ts'

/** Number of sample devices at each of the three charging sites. The last number is for devices that aren't installed yet. */
const counts = [12, 7, 0, 2]

/** Returns sample charging devices. Installed devices have two connectors, the others have none. */
export function sampleChargingDevices(sites: Shop[]) {
  const id = sampleIdGenerator('iotchargingdevice')
  let count = 0
  return counts.flatMap((devices, place) =>
    Array.from({ length: devices }, () => {
      const deviceCode = `CD${20260101 + count++}`
      const { id: siteId = '', name: siteName = '', address = '' } = sites[place] ?? {}
      return {
        id: id(),
        deviceCode,
        siteId,
        siteName,
        address,
        guns: siteId ? [`${deviceCode}01`, `${deviceCode}02`] : [],
      }
    }),
  )
}

export type ChargingDevice = ReturnType<typeof sampleChargingDevices>[number]
