import type { Part } from '../../app.ts'
import { thisMonth, total } from '../../frame/figures.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { picture } from '../../frame/values.ts'
import type { User } from '../shared/session.ts'
import { type Charge, chargeOf, costOf, hasBegun, hasOverstayed, incomeOf, occupationOf } from './charges.ts'
import type { Device } from './devices.samples.ts'

/** What a device or a site has brought. */
const earned = (charges: Charge[]) => ({
  orderOfThisMonth: charges.filter(({ createdTime }) => createdTime.startsWith(thisMonth())).length,
  cumulativeOrders: charges.length,
  cumulativeOrderAmount: total(charges, incomeOf),
})

/** Charging sites, their devices and the orders there. Each user has those of the own sites. */
export const sites: Part = (api, store) => {
  const keeps = ({ type, shopIds }: User, siteId: string) => type === '1' || shopIds.includes(siteId)
  const visitsOf = (user: User) =>
    store.visits.filter((visit) => hasBegun(visit) && keeps(user, visit.device.siteId))
  const chargesOf = (user: User) => visitsOf(user).map(chargeOf)

  api.get('/charging-pile/chSite/page', ({ user, query }) => {
    const charges = chargesOf(user)
    const rows = store.sites
      .filter(({ id }) => keeps(user, id))
      .map(({ id, name, province, city, area, address }) => {
        const deviceNums = store.chargingDevices.filter(({ siteId }) => siteId === id).length
        return {
          ...{ id, name, deviceNums },
          address: province + city + area + address,
          // One that is being built has neither yet.
          images: deviceNums ? picture('shop-charging') : '',
          contactPerson: deviceNums ? '顾长风' : null,
          ...earned(charges.filter(({ siteId }) => siteId === id)),
        }
      })
    return paged(rows, query)
  })

  const shown = ({ id, deviceCode, siteId, siteName }: Device, charges: Charge[]) => ({
    ...{ id, deviceCode, siteId, siteName },
    ...earned(charges.filter(({ deviceId }) => deviceId === id)),
  })
  api.get('/charging-pile/iotChargingDevice/page', ({ user, query }) => {
    const charges = chargesOf(user)
    const devices = store.chargingDevices.filter(({ siteId }) => !siteId || keeps(user, siteId))
    return paged(
      devices.map((device) => shown(device, charges)),
      query,
    )
  })
  api.get('/charging-pile/iotChargingDevice/:id', ({ user, params }) => {
    const device = store.chargingDevices.find(({ id }) => id === params.id) ?? refuse('设备不存在')
    const charges = chargesOf(user).filter(({ deviceId }) => deviceId === device.id)
    const underWay = (gun: string) =>
      charges.find(({ childDeviceCode, status }) => childDeviceCode === gun && status === 0)
    return {
      ...shown(device, charges),
      chargingChildDeviceModels: device.guns.map((gun) => ({
        id: gun,
        qrCodePath: picture('qrcode'),
        chargingTime: underWay(gun)?.time ?? null,
        chargingElectricityQuantity: underWay(gun)?.electricity ?? null,
        status: underWay(gun) ? 1 : 0,
      })),
      chOrderInfoModelList: paged(charges, { size: 20, descs: 'createdTime' }).records.map((charge) => ({
        orderNo: charge.orderNo,
        time: charge.time,
        payAmount: costOf(charge),
      })),
    }
  })

  api.get('/charging-pile/chOrderInfo/page', ({ user, query }) =>
    paged(chargesOf(user), { ...query, descs: 'createdTime' }),
  )
  api.get('/charging-pile/chOccupyOrderInfo/page', ({ user, query }) =>
    paged(visitsOf(user).filter(hasOverstayed).map(occupationOf), { ...query, descs: 'createdTime' }),
  )
}
