import { sampleIdGenerator, pickCyclic, pseudoRandom, timeText, roundMoney } from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { ChargingDevice } from './devices.samples.ts'

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** A car's stay at a charging connector. The sample charging orders are created from these stays. */
export interface ChargingVisit {
  id: string
  /** Last digits of the order number. */
  code: number
  device: ChargingDevice
  gun: string
  customer: Customer
  /** Start of charging in epoch milliseconds. */
  start: number
  minutes: number
  isBroken: boolean
  /** Minutes for which the car stays at the connector after charging. */
  overstayMinutes: number
}

/** Creates the sample stays of cars: one at each charging connector every five hours, from a month ago until three days ahead. */
export function sampleChargingVisits(devices: ChargingDevice[], customers: Customer[]): ChargingVisit[] {
  const id = sampleIdGenerator('chorderinfo')
  const begin = new Date().setHours(0, 0, 0, 0) - 31 * DAY
  const guns = devices.flatMap((device) => device.guns.map((gun) => ({ device, gun })))
  return guns.flatMap(({ device, gun }, place) =>
    Array.from({ length: 163 }, (_, n) => {
      const start = begin + (5 * 60 * n + 37 * (place % 8) + pseudoRandom(n + place, 53)) * MINUTE
      return {
        id: id(),
        code: 1000 + pseudoRandom(place, 9000),
        device,
        gun,
        customer: pickCyclic(customers, 7 * place + n),
        start,
        minutes: 25 + pseudoRandom(n + 3 * place, 87),
        isBroken: (n + place) % 41 === 40,
        overstayMinutes: (n + place) % 7 === 3 ? 5 + pseudoRandom(n, 60) : 0,
      }
    }),
  )
}

/** Returns the charging order for a car's stay. The order's time and cost grow until charging ends. */
export function toChargingOrder(visit: ChargingVisit) {
  const { id, code, device, gun, customer, start, minutes, isBroken } = visit
  const time = Math.min(Math.floor((Date.now() - start) / MINUTE), isBroken ? 3 : minutes)
  const electricity = roundMoney(0.42 * time)
  const status = isBroken && time === 3 ? 2 : time === minutes ? 1 : 0
  return {
    id,
    orderNo: timeText(start).replace(/\D/g, '') + code,
    status,
    siteId: device.siteId,
    deviceId: device.id,
    address: device.siteName,
    childDeviceCode: gun,
    userId: customer.id,
    userName: customer.nickName,
    createdTime: timeText(start),
    time,
    electricity,
    electricityFee: roundMoney(0.72 * electricity),
    serviceFee: roundMoney(0.4 * electricity),
    occupyAmount: hasOverstayed(visit) && toOccupyOrder(visit).status ? toOccupyOrder(visit).occupyAmount : 0,
  }
}

export type ChargingOrder = ReturnType<typeof toChargingOrder>

export const chargingOrderCost = ({ electricityFee, serviceFee }: ChargingOrder): number =>
  roundMoney(electricityFee + serviceFee)

/** Returns the income from a charging order: electricity fee, service fee and overstay fee. */
export const chargingIncomeWithOverstayFee = (charge: ChargingOrder): number =>
  roundMoney(chargingOrderCost(charge) + charge.occupyAmount)

const toOccupyOrderId = (id: string) => id.replace(/^1/, '2')

/** Returns the order for the overstay fee, which drivers pay if the car stays at the connector too long after charging. */
export function toOccupyOrder({ id, device, gun, start, minutes, overstayMinutes }: ChargingVisit) {
  const end = start + minutes * MINUTE
  const over = Math.min(Math.floor((Date.now() - end) / MINUTE), overstayMinutes)
  const isPaid =
    Date.now() > end + (overstayMinutes + 60) * MINUTE && pseudoRandom(minutes + overstayMinutes, 9) > 1
  return {
    id: toOccupyOrderId(id),
    orderNo: `Z${timeText(end).replace(/\D/g, '')}${gun.slice(-4)}`,
    siteId: device.siteId,
    address: device.siteName,
    deviceCode: gun,
    createdTime: timeText(end),
    timeout: over,
    occupyAmount: roundMoney(0.5 * over),
    status: isPaid ? 1 : 0,
  }
}

export const hasChargingBegun = ({ start }: ChargingVisit): boolean => start <= Date.now()

/** Whether the car has stayed at the charging connector longer than allowed. */
export const hasOverstayed = ({ start, minutes, overstayMinutes, isBroken }: ChargingVisit): boolean =>
  overstayMinutes > 0 && !isBroken && start + (minutes + 1) * MINUTE <= Date.now()
