import type { Part } from '../../app.ts'
import { earlier, thisMonth, today, total, within } from '../../frame/figures.ts'
import { roundMoney } from '../../frame/values.ts'
import { type Charge, chargeOf, costOf, hasBegun, incomeOf } from './charges.ts'
import { type FaultReport, hasArrived } from './faultReports.samples.ts'

const sums = (charges: Charge[]) => ({
  income: total(charges, incomeOf),
  electricity: total(charges, ({ electricity }) => electricity),
  minutes: total(charges, ({ time }) => time),
})

/** The figures of charging sites, which change by the minute. */
export const siteBoards: Part = (api, store) => {
  const chargesAt = (site: string) =>
    store.visits
      .filter((visit) => hasBegun(visit) && visit.device.siteId === site)
      .map(chargeOf)
      .map((charge) => ({ ...charge, createTime: charge.createdTime }))
  const devicesAt = (site: string) => store.chargingDevices.filter(({ siteId }) => siteId === site)

  /** A device stays broken until somebody has said that it isn't, or has repaired it. */
  const isOpen = ({ status, order_id }: FaultReport) =>
    status === 0 ||
    (status === 1 &&
      (!order_id || store.workOrders.rows.some((one) => one.id === order_id && one.status < 71)))

  /** The day or month under way, and the one before. */
  const compared = <Figures>(unit: string | undefined, figuresOf: (time: string) => Figures) => {
    const now = unit === 'month' ? thisMonth() : today()
    return { now: figuresOf(now), past: figuresOf(earlier(now)) }
  }
  const thisMonthOf = (charges: ReturnType<typeof chargesAt>) => {
    const amount = total(within(charges, [thisMonth(), thisMonth()]), incomeOf)
    return { amount, average: roundMoney(amount / new Date().getDate()) }
  }

  api.get('/charging-pile/chSiteManage/getSiteManageInfo', ({ query: { siteIds: site = '' } }) => {
    const charges = chargesAt(site)
    const { income, electricity, minutes } = sums(charges)
    const month = thisMonthOf(charges)
    return {
      deviceQuantity: devicesAt(site).length,
      orderQuantity: charges.length,
      orderAmount: income,
      electricity,
      chargingDuration: minutes,
      currentMonthAmount: month.amount,
      currentMonthAvgAmount: month.average,
    }
  })
  api.get('/charging-pile/chSiteManage/getTransData', ({ query: { siteIds: site = '', type } }) =>
    compared(type, (time) => {
      const charges = within(chargesAt(site), [time, time])
      const { income, electricity, minutes } = sums(charges)
      return {
        allAmount: income,
        chargeOrderCount: charges.length,
        chargeAmount: total(charges, costOf),
        chargeTimes: charges.length,
        electricity,
        chargingDuration: minutes,
      }
    }),
  )

  api.get('/charging-pile/tabulateData/orderData', ({ query: { siteId: site = '' } }) => {
    const charges = chargesAt(site)
    const { income, electricity, minutes } = sums(charges)
    const month = thisMonthOf(charges)
    return {
      allAmount: income,
      monAmount: month.amount,
      monAverageAmount: month.average,
      electricity,
      chargeTimes: charges.length,
      chargingDuration: minutes,
    }
  })
  api.get('/charging-pile/tabulateData/deviceData', ({ query: { siteId: site = '' } }) => {
    const devices = devicesAt(site)
    const open = store.faultReports.rows.filter((report) => hasArrived(report) && isOpen(report))
    const isBroken = (code: string) => open.some(({ device_info }) => device_info.device_sn === code)
    const underWay = new Set(chargesAt(site).flatMap(({ status, deviceId }) => (status ? [] : [deviceId])))
    const running = devices.filter(({ deviceCode }) => !isBroken(deviceCode))
    const charging = running.filter(({ id }) => underWay.has(id)).length
    return {
      totalQuantity: devices.length,
      idleQuantity: running.length - charging,
      chargingQuantity: charging,
      otherQuantity: devices.length - running.length,
    }
  })
  api.get('/charging-pile/tabulateData/feeData', ({ query: { siteId: site = '', timeUnit } }) =>
    compared(timeUnit, (time) => {
      const charges = within(chargesAt(site), [time, time])
      const { electricity, minutes } = sums(charges)
      return {
        totalChargingFee: total(charges, costOf),
        totalChargingTimes: charges.length,
        totalElectricity: electricity,
        totalChargingHours: roundMoney(minutes / 60),
      }
    }),
  )
}
