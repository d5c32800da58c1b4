/*
 * Builds the fault reports that the sandbox starts with, and the form of a report that is sent
 * later. Sample reports start as a new report and then get their own id, pictures, status and
 * time, so both kinds have the same fields.
 */
import {
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  timeText,
} from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { ChargingDevice } from './devices.samples.ts'

const faults: [content: string, pictures: string[]][] = [
  ['扫码后一直显示“连接中”，等了十分钟也没有开始充电。', ['shop-charging', 'qrcode']],
  ['充电枪插不紧，稍微碰一下就断电。', ['shop-charging']],
  ['屏幕不亮，按急停按钮也没有反应。', []],
  ['充到一半自动停止，订单却还在计费，请尽快处理！', ['voucher', 'shop-charging', 'tools/repair']],
  ['枪线外皮破损，看得见里面的电线，怕漏电。', ['tools/repair']],
]

/** Creates sample fault reports. Reports with a future time appear in the lists when this time has come. */
export function sampleFaultReports(devices: ChargingDevice[], customers: Customer[]) {
  const id = sampleIdGenerator('faultapply')
  // Devices that aren't installed have an empty `siteId` and can't be reported.
  const placed = devices.filter(({ siteId }) => siteId)
  return Array.from({ length: 170 }, (_, n) => {
    // The first 26 reports are seven hours apart and lie in the past: report 0 is 175.4 hours old,
    // report 25 is 0.4 hours old. From report 26 on, one follows every 20 minutes, up to 48 hours
    // ahead.
    const hours = n < 26 ? 7 * (n - 25) - 0.4 : (n - 25) / 3
    const [content, pictures] = pickCyclic(faults, n)
    // Has to come first, because the properties below replace its defaults.
    return {
      ...newFaultReport(pickCyclic(placed, pseudoRandom(n, 17)), pickCyclic(customers, 5 * n), content),
      id: id(),
      img_url: pictures.map(samplePicturePath).join(),
      status: n > 19 ? 0 : pickCyclic([1, 1, -1, 1], n),
      /** Id of the work order that was created from this report. Empty if there isn't one. */
      order_id: n > 19 || n % 4 === 2 ? '' : String(2_026_000 + n),
      add_time: timeText(Date.now() + hours * 3_600_000),
    }
  })
}

export const newFaultReport = (device: ChargingDevice, customer: Customer, content: string) => ({
  user_id: customer.id,
  siteId: device.siteId,
  device_info: { device_name: `快充桩 ${device.deviceCode.slice(-2)} 号`, device_sn: device.deviceCode },
  content,
  img_url: '',
  status: 0,
  order_id: '',
  add_time: timeText(),
  dt_name: device.siteName,
  address: device.address,
})

export type FaultReport = ReturnType<typeof sampleFaultReports>[number]

/**
 * Compares texts, which works only as long as `timeText` writes times so that they sort
 * chronologically.
 */
export const isReportedByNow = ({ add_time }: FaultReport): boolean => add_time <= timeText()
