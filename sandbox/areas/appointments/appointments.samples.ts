import type { Row } from '../../framework/createTable.ts'
import { sampleIdGenerator, pickCyclic, timeText } from '../../framework/values.ts'
import type { Settings } from '../../settings.ts'
import type { Store } from '../../store.ts'

/**
 * 1: waiting for acceptance, 2: waiting for service, 3: in service, 4: completed, 5: cancelled, 6: waiting for assignment, 7: in
 * the pool from which technicians take appointments.
 */
export type Status = 1 | 2 | 3 | 4 | 5 | 6 | 7

export interface Appointment extends Row {
  status: Status
  /** 1: at the shop, 2: at the customer's address. */
  service_type: 1 | 2
  user_id: string
  user_name: string
  phone_tel: string
  user_avatar: string
  /** Id of the person, room or device that was booked. Empty while the appointment is in the pool. */
  appoint_id: string
  project_id: string
  project: string
  start_time: string
  end_time: string
  /** Duration of the service in minutes. */
  servie_time: number
  created_at: string
  pay_time: string
  remark: string
  shop_id: string
  address: string
  latitude: string
  longitude: string
  /** Technicians who are allowed to take the appointment from the pool. 1: all, 2: only partners of the shop. */
  offered_to?: 1 | 2
  write_off_time?: string
  write_off_user_id?: string
  write_off_user_name?: string
  write_off_shop_id?: string
  write_off_shop_name?: string
}

/** Whether technicians start and end each service in the app. Otherwise, the shop scans the customer's QR code. */
export const isServiceStartedInApp = ({ tenant_id, technicianTenantId }: Settings): boolean =>
  technicianTenantId === tenant_id

type ToBeAccepted = 1
type ToBeAssigned = 6

/**
 * Returns the status of a new booking that the shop has to confirm: 6 (waiting for assignment) if technicians start services in
 * the app, otherwise 1 (waiting for acceptance).
 */
export const unconfirmedBookingStatus = (settings: Settings): ToBeAccepted | ToBeAssigned =>
  isServiceStartedInApp(settings) ? 6 : 1

const statuses: Status[] = [2, 1, 2, 4, 2, 3, 5, 6, 7, 1, 6, 4]

const remarks = ['第一次来，请发一下停车的位置', '', '皮肤比较敏感，请用温和的产品', '', '会带孩子一起来']

const homes = [
  { address: '苏州市姑苏区十梓街338号2幢604室', latitude: '31.302551', longitude: '120.633927' },
  { address: '苏州市工业园区星湖街218号', latitude: '31.262718', longitude: '120.733294' },
]

const HOUR = 3_600_000

/**
 * Returns a start time that fits the status: in the last days for completed and cancelled appointments, within this hour for an
 * appointment in service, and in the future for all others.
 */
function sampleStart(status: Status, index: number): number {
  const today = new Date().setHours(0, 0, 0, 0)
  if (status === 3) return Math.floor(Date.now() / HOUR) * HOUR
  const days = status === 4 || status === 5 ? -1 - (index % 9) : 1 + (index % 5)
  return today + (24 * days + 9 + (index % 10)) * HOUR
}

/** Creates one sample appointment for each paid service order whose shop has a worker for the service. */
export function sampleAppointments({ orders, settings, shops, subjects }: Store): Appointment[] {
  const id = sampleIdGenerator('appointorder')
  // Returns the shop's workers for the ordered service. The list can be empty, because shops also sell services of other shops.
  const peopleFor = ({ shopId, listOrderItem }: Store['orders']['rows'][number]) =>
    subjects.rows.filter(
      ({ cate_id, shop_id, projects }) =>
        cate_id === 1 &&
        shop_id === shopId &&
        projects.some(({ project_id }) => project_id === listOrderItem[0]!.spuId),
    )
  const services = orders.rows.filter(
    (order) => order.orderType === 2 && order.isPay === '1' && peopleFor(order).length,
  )
  return services.map((order, index) => {
    const planned = pickCyclic(statuses, index)
    const status = planned === 1 ? unconfirmedBookingStatus(settings) : planned
    const { spuId, spuName } = order.listOrderItem[0]!
    const { address, latitude, longitude } = shops.get(order.shopId)
    const service_type = index % 4 === 2 ? 2 : 1
    const start = sampleStart(status, index)
    const step = status === 3 ? start : status === 4 ? start + HOUR : undefined
    // Without the added offset, each of the salon's four workers would only get appointments with two or three different
    // statuses.
    const server = pickCyclic(peopleFor(order), index + 3 * Math.floor(index / statuses.length))
    return {
      id: id(),
      status,
      service_type,
      user_id: order.userId,
      user_name: order.userName,
      phone_tel: order.userPhone,
      user_avatar: order.headimgUrl,
      appoint_id: status === 7 ? '' : server.id,
      project_id: spuId,
      project: spuName,
      start_time: timeText(start),
      end_time: timeText(start + HOUR),
      servie_time: 60,
      created_at: order.createTime,
      pay_time: order.paymentTime,
      remark: pickCyclic(remarks, index),
      shop_id: order.shopId,
      ...(service_type === 2 ? pickCyclic(homes, index) : { address, latitude, longitude }),
      ...(status === 7 && { offered_to: 1 as const }),
      ...(step && {
        write_off_time: timeText(step),
        write_off_user_id: server.subject_id,
        write_off_user_name: server.name,
      }),
    }
  })
}
