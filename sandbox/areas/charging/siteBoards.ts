/*
 * Calculates the figures of one charging site from the stays of cars, the devices and the fault
 * reports. Nothing is stored or cached here: each request turns the stays that have begun into
 * orders again, because time and cost grow while a car is charging. The handlers then narrow these
 * orders to a period if needed and add them up. Several endpoints return the same figures under
 * different field names.
 */
import type { EndpointGroup } from '../../api.ts'
import { periodBefore, thisMonth, today, sumAmounts, rowsInPeriod } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import {
  type ChargingOrder,
  toChargingOrder,
  chargingOrderCost,
  hasChargingBegun,
  chargingIncomeWithOverstayFee,
} from './charges.ts'
import { type FaultReport, isReportedByNow } from './faultReports.samples.ts'

const chargeTotals = (charges: ChargingOrder[]) => ({
  income: sumAmounts(charges, chargingIncomeWithOverstayFee),
  electricity: sumAmounts(charges, ({ electricity }) => electricity),
  minutes: sumAmounts(charges, ({ time }) => time),
})

/** Endpoints for the dashboards of charging sites. The numbers change every minute. */
export const siteBoardEndpoints: EndpointGroup = (api, store) => {
  // Stays that start in the future are left out. The orders carry their start time under two
  // names, `createdTime` and `createTime`.
  const chargesAt = (site: string) =>
    store.visits
      .filter((visit) => hasChargingBegun(visit) && visit.device.siteId === site)
      .map(toChargingOrder)
      .map((charge) => ({ ...charge, createTime: charge.createdTime }))
  const devicesAt = (site: string) => store.chargingDevices.filter(({ siteId }) => siteId === site)

  /**
   * Whether the reported device is still broken. Devices count as repaired when the report is rejected or the repair is
   * completed.
   */
  const isUnrepaired = ({ status, order_id }: FaultReport) =>
    status === 0 ||
    (status === 1 &&
      (!order_id || store.workOrders.rows.some((one) => one.id === order_id && one.status < 71)))

  /** Returns a site's numbers for the current day or month, and for the previous day or month. */
  const compareWithPrevious = <Figures>(unit: string | undefined, figuresOf: (time: string) => Figures) => {
    // Any unit other than `month`, including a missing one, means days.
    const now = unit === 'month' ? thisMonth() : today()
    return { now: figuresOf(now), past: figuresOf(periodBefore(now)) }
  }
  const thisMonthIncome = (charges: ReturnType<typeof chargesAt>) => {
    const amount = sumAmounts(
      rowsInPeriod(charges, [thisMonth(), thisMonth()]),
      chargingIncomeWithOverstayFee,
    )
    // Divides by the days of the month so far, including today: 300 yuan on the 15th gives an
    // average of 20.
    return { amount, average: roundMoney(amount / new Date().getDate()) }
  }

  api.get('/charging-pile/chSiteManage/getSiteManageInfo', ({ query: { siteIds: site = '' } }) => {
    const charges = chargesAt(site)
    const { income, electricity, minutes } = chargeTotals(charges)
    const month = thisMonthIncome(charges)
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
    compareWithPrevious(type, (time) => {
      // Start and end are the same text, so the period is exactly one day or one month.
      const charges = rowsInPeriod(chargesAt(site), [time, time])
      // `income` includes overstay fees, while `chargeAmount` below covers only electricity and
      // service.
      const { income, electricity, minutes } = chargeTotals(charges)
      return {
        allAmount: income,
        chargeOrderCount: charges.length,
        chargeAmount: sumAmounts(charges, chargingOrderCost),
        chargeTimes: charges.length,
        electricity,
        chargingDuration: minutes,
      }
    }),
  )

  // Returns the same totals as `getSiteManageInfo`, but without the number of devices, and takes
  // the site from `siteId`.
  api.get('/charging-pile/tabulateData/orderData', ({ query: { siteId: site = '' } }) => {
    const charges = chargesAt(site)
    const { income, electricity, minutes } = chargeTotals(charges)
    const month = thisMonthIncome(charges)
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
    // Contains the open reports of all sites. The device code selects the relevant ones below.
    const open = store.faultReports.rows.filter((report) => isReportedByNow(report) && isUnrepaired(report))
    const isBroken = (code: string) => open.some(({ device_info }) => device_info.device_sn === code)
    // Status 0 means that charging is still under way. The set holds device ids, so a device with
    // both connectors in use counts once.
    const underWay = new Set(chargesAt(site).flatMap(({ status, deviceId }) => (status ? [] : [deviceId])))
    const running = devices.filter(({ deviceCode }) => !isBroken(deviceCode))
    // Counts only among devices that work. A broken device with an unfinished order thus belongs
    // to `otherQuantity` alone, and the three groups add up to the total: of 12 devices with 2
    // broken and 3 charging, 7 are idle.
    const charging = running.filter(({ id }) => underWay.has(id)).length
    return {
      totalQuantity: devices.length,
      idleQuantity: running.length - charging,
      chargingQuantity: charging,
      otherQuantity: devices.length - running.length,
    }
  })
  // The fees here leave out overstay fees. The duration is in hours, so 90 minutes become 1.5.
  api.get('/charging-pile/tabulateData/feeData', ({ query: { siteId: site = '', timeUnit } }) =>
    compareWithPrevious(timeUnit, (time) => {
      const charges = rowsInPeriod(chargesAt(site), [time, time])
      const { electricity, minutes } = chargeTotals(charges)
      return {
        totalChargingFee: sumAmounts(charges, chargingOrderCost),
        totalChargingTimes: charges.length,
        totalElectricity: electricity,
        totalChargingHours: roundMoney(minutes / 60),
      }
    }),
  )
}
