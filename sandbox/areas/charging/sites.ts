/*
 * Lists charging sites, devices, charging orders and overstay orders with the earnings of each
 * site and device. Every reply starts from the stays that have begun at sites the user can manage,
 * and these are turned into orders at the time of the request. Earnings are therefore totals of
 * what this user may see, and they rise while cars are charging.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { thisMonth, sumAmounts } from '../../framework/statistics.ts'
import { samplePicturePath } from '../../framework/values.ts'
import type { User } from '../shared/session.ts'
import {
  type ChargingOrder,
  toChargingOrder,
  chargingOrderCost,
  hasChargingBegun,
  hasOverstayed,
  chargingIncomeWithOverstayFee,
  toOccupyOrder,
} from './charges.ts'
import type { ChargingDevice } from './devices.samples.ts'

/** Returns the number of orders and the income of a charging device or site. */
const earningsTotals = (charges: ChargingOrder[]) => ({
  orderOfThisMonth: charges.filter(({ createdTime }) => createdTime.startsWith(thisMonth())).length,
  cumulativeOrders: charges.length,
  cumulativeOrderAmount: sumAmounts(charges, chargingIncomeWithOverstayFee),
})

/** Endpoints for charging sites, their devices and orders. Administrators see all sites, other users only their own sites. */
export const chargingSiteEndpoints: EndpointGroup = (api, store) => {
  const canManageSite = ({ type, shopIds }: User, siteId: string) => type === '1' || shopIds.includes(siteId)
  // Returns stays, not orders, because the overstay list needs details that a charging order no
  // longer has.
  const visitsOfUser = (user: User) =>
    store.visits.filter((visit) => hasChargingBegun(visit) && canManageSite(user, visit.device.siteId))
  const chargesOfUser = (user: User) => visitsOfUser(user).map(toChargingOrder)

  api.get('/charging-pile/chSite/page', ({ user, query }) => {
    // Calculated once for all sites, since each call goes through every stay.
    const charges = chargesOfUser(user)
    const rows = store.chargingSites
      .filter(({ id }) => canManageSite(user, id))
      .map(({ id, name, province, city, area, address }) => {
        const deviceNums = store.chargingDevices.filter(({ siteId }) => siteId === id).length
        return {
          ...{ id, name, deviceNums },
          address: province + city + area + address,
          // A site without devices is still under construction, so it has no picture yet.
          images: deviceNums ? samplePicturePath('shop-charging') : '',
          contactPerson: deviceNums ? '顾长风' : null,
          ...earningsTotals(charges.filter(({ siteId }) => siteId === id)),
        }
      })
    return paginate(rows, query)
  })

  // Accepts orders of any devices and picks those of this one, so the list endpoint can pass the
  // same orders for each device.
  const toDeviceReply = ({ id, deviceCode, siteId, siteName }: ChargingDevice, charges: ChargingOrder[]) => ({
    ...{ id, deviceCode, siteId, siteName },
    ...earningsTotals(charges.filter(({ deviceId }) => deviceId === id)),
  })
  api.get('/charging-pile/iotChargingDevice/page', ({ user, query }) => {
    const charges = chargesOfUser(user)
    // Devices that aren't installed belong to no site, so they are shown to every user.
    const devices = store.chargingDevices.filter(({ siteId }) => !siteId || canManageSite(user, siteId))
    return paginate(
      devices.map((device) => toDeviceReply(device, charges)),
      query,
    )
  })
  api.get('/charging-pile/iotChargingDevice/:id', ({ user, params }) => {
    const device = store.chargingDevices.find(({ id }) => id === params.id) ?? refuse('设备不存在')
    const charges = chargesOfUser(user).filter(({ deviceId }) => deviceId === device.id)
    // Finds the unfinished order at a connector. If there is none, the reply has null for time and
    // electricity and status 0. An order that has just begun keeps its time of 0, because `??`
    // replaces only null and undefined.
    const underWay = (gun: string) =>
      charges.find(({ childDeviceCode, status }) => childDeviceCode === gun && status === 0)
    // The orders in this reply are limited to the 20 newest ones, while the totals cover all of
    // them.
    return {
      ...toDeviceReply(device, charges),
      chargingChildDeviceModels: device.guns.map((gun) => ({
        id: gun,
        qrCodePath: samplePicturePath('qrcode'),
        chargingTime: underWay(gun)?.time ?? null,
        chargingElectricityQuantity: underWay(gun)?.electricity ?? null,
        status: underWay(gun) ? 1 : 0,
      })),
      chOrderInfoModelList: paginate(charges, { size: 20, descs: 'createdTime' }).records.map((charge) => ({
        orderNo: charge.orderNo,
        time: charge.time,
        payAmount: chargingOrderCost(charge),
      })),
    }
  })

  // `descs` comes after the query, so the newest orders come first whatever sorting was requested.
  api.get('/charging-pile/chOrderInfo/page', ({ user, query }) =>
    paginate(chargesOfUser(user), { ...query, descs: 'createdTime' }),
  )
  // The filter has to run before the conversion, because `toOccupyOrder` creates an order for any
  // stay, even one without overstay. It lets a stay through one full minute after charging ends,
  // so the smallest order has a timeout of 1 and costs 0.50 yuan.
  api.get('/charging-pile/chOccupyOrderInfo/page', ({ user, query }) =>
    paginate(visitsOfUser(user).filter(hasOverstayed).map(toOccupyOrder), { ...query, descs: 'createdTime' }),
  )
}
