/*
 * Creates sample devices and charges once at registration and sums them up for a site on request.
 * The charges take their site from the device they are assigned to, so both lists can be filtered
 * by the same `siteId`.
 */
import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { select } from '../../frame/rows.ts'
import { daysAgo, idsOf, pick, spread, yuan } from '../../frame/values.ts'
import { type Shop, isSite } from '../shop/shops.ts'

function sampleDevices(sites: Shop[]) {
  const id = idsOf('iotchargingdevice')
  return sites.flatMap((site) =>
    Array.from({ length: 12 }, (_, index) => ({
      id: id(),
      deviceCode: `CD${20260101 + index}`,
      siteId: site.id,
      siteName: site.name,
    })),
  )
}

/** Twenty a day through the last month. */
function sampleCharges(devices: ReturnType<typeof sampleDevices>) {
  const id = idsOf('chorderinfo')
  // Dividing the index by 20 gives the age in days: charges 0 to 19 are from today and charges 580
  // to 599 from 29 days ago.
  return Array.from({ length: 600 }, (_, n) => {
    const { siteId, deviceCode } = pick(devices, spread(n, 12))
    // Both fees derive from this amount. For 10 units, they are 7.20 and 4.00 yuan.
    const electricity = 8 + spread(n, 50)
    return {
      id: id(),
      siteId,
      childDeviceCode: deviceCode,
      electricityFee: yuan(0.72 * electricity),
      serviceFee: yuan(0.4 * electricity),
      createdTime: daysAgo(Math.floor(n / 20), spread(n, 97) / 97),
    }
  })
}

/** Charging sites, their devices and what is charged there. A shop of that trade is its own site. */
export const charging: Part = (api, { shops }) => {
  const devices = sampleDevices(shops.rows.filter(isSite))
  const charges = sampleCharges(devices)

  // The parameter is called `siteIds`, but its value is used as a single site id.
  api.get('/charging-pile/chSiteManage/getSiteManageInfo', ({ query: { siteIds: siteId = '' } }) => {
    const found = select(charges, { siteId })
    return {
      deviceQuantity: select(devices, { siteId }).length,
      orderQuantity: found.length,
      orderAmount: total(found, (charge) => charge.electricityFee + charge.serviceFee),
    }
  })
}
