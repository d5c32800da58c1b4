import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { distanceInMetres } from '../shared/map.ts'
import type { Appointment } from './appointments.samples.ts'
import { isManagerOfAppointment, findBookableSubjectOfUser } from './appointmentStatus.ts'
import { findTechnicianRelationId } from './relations.ts'
import { toAppointmentReply } from './replies.ts'
import { listBookableServices } from './subjects.samples.ts'

/**
 * Returns the reason why a technician can't take an appointment from the pool of open appointments, or undefined if taking the
 * appointment is allowed.
 */
function reasonNotToGrab(
  store: Store,
  { shop_id, offered_to }: Appointment,
  appoint_id: string,
): string | undefined {
  const between = { shop_id, appoint_id }
  if (!appoint_id) return '您还不是技师'
  if (findTechnicianRelationId(store, 'black', between)) return '您已被该店铺拉入黑名单，不可抢单'
  if (offered_to === 2 && !findTechnicianRelationId(store, 'cooperate', between))
    return '该订单仅合作技师可抢'
  return undefined
}

/** Lists the open appointments that technicians can take (the pool) near a location, from all shops. */
export function listPooledAppointments(store: Store, fields: Fields) {
  const { latitude, longitude, sort, project_id, page, limit } = fields
  const distanceTo = ({ latitude: lat, longitude: lng }: Appointment) =>
    distanceInMetres(`${latitude},${longitude}`, { location: { lat: Number(lat), lng: Number(lng) } })
  const direction = sort === 'desc' ? -1 : 1
  const offered = filterAndSort(store.appointments.rows, { status: 7, project_id, descs: 'created_at' })
  const around = latitude
    ? offered
        .filter((one) => distanceTo(one) <= Number(fields.distance))
        .sort((one, other) => direction * (distanceTo(one) - distanceTo(other)))
    : offered
  const { records, total } = paginate(around, { page, limit })
  const rows = records.map((one) => ({
    ...toAppointmentReply(store, one),
    // Returns the shop's phone number. The customer's number stays hidden until a technician takes the appointment.
    phone_tel: store.shops.get(one.shop_id).phone,
    is_seize: reasonNotToGrab(store, one, String(fields.current_appoint_id ?? '')) ? 0 : 1,
  }))
  return { list: rows, count: total }
}

interface GrabbedOrder {
  order_id: string
  appoint_id: string
}

/** Endpoints for the pool of open appointments. Technicians can take appointments of any shop from the pool. */
export const appointmentPoolEndpoints: EndpointGroup = (api, store) => {
  const { appointments, subjects } = store

  // Gives an appointment from the pool to a technician. Refuses the request if another technician was faster.
  api.script<GrabbedOrder>('appoint.seizeOrderFromPool', ({ user, fields: { order_id, appoint_id } }) => {
    const reason = reasonNotToGrab(store, appointments.get(order_id), appoint_id)
    if (reason) refuse(reason)
    if (findBookableSubjectOfUser(store, user)?.id !== appoint_id) refuse('只能以本人身份抢单')
    appointments.changeIf(order_id, { status: 7 }, { status: 2, appoint_id }, '手慢了，该订单已被抢走')
  })
  api.script<GrabbedOrder>('appoint.rollbackOrderFromPool', ({ user, fields: { order_id, appoint_id } }) => {
    const order = appointments.get(order_id)
    if (order.appoint_id !== appoint_id && !isManagerOfAppointment(user, order))
      refuse('只能取消自己抢到的订单')
    appointments.changeIf(order_id, { status: 2, offered_to: [1, 2] }, { status: 7, appoint_id: '' })
  })
  api.script<{ order_id: string }>('appoint.moveOrderOutOffPool', ({ user, fields: { order_id } }) => {
    if (!isManagerOfAppointment(user, appointments.get(order_id))) refuse('只能撤销本店的订单')
    const taken = '该订单已被抢走，不可撤销'
    appointments.changeIf(order_id, { status: 7 }, { status: 6, offered_to: undefined }, taken)
  })

  /** Returns a technician's appointments with the given status, optionally of one day only. */
  function serviceRecord({ appoint_id, status, start_time }: Fields) {
    const day = start_time ? timeText(new Date(String(start_time))).slice(0, 10) : ''
    const served = appointments.rows.filter(
      (one) => one.appoint_id === appoint_id && one.start_time.startsWith(day),
    )
    return filterAndSort(served, { status })
  }

  /**
   * Returns the appointments that technicians have taken from the pool: for shop owners all appointments of their shop, for
   * technicians only their own.
   */
  const grabbedOrders = (appoint_id: unknown, shop_id: unknown, isKeeper: boolean) =>
    appointments.rows.filter(
      (one) =>
        one.offered_to &&
        one.status !== 7 &&
        (one.appoint_id === appoint_id || (isKeeper && one.shop_id === shop_id)),
    )

  api.script<Fields>('appoint.getSeizeOrderRecord', ({ user, fields }) => {
    const { type, appoint_id, page, limit } = fields
    const shop_id = String(fields.current_shop_id ?? '')
    const isKeeper = user?.type === '2' || !appoint_id
    const found = String(type) === '3' ? serviceRecord(fields) : grabbedOrders(appoint_id, shop_id, isKeeper)
    const { records, total } = paginate(filterAndSort(found, { descs: 'created_at' }), { page, limit })
    const rows = records.map((one) => {
      const between = { shop_id, appoint_id: one.appoint_id }
      return {
        ...toAppointmentReply(store, one),
        belong_shop: subjects.get(one.appoint_id).shop_id === shop_id ? 1 : 0,
        cooperate_id: findTechnicianRelationId(store, 'cooperate', between) ?? '0',
        black_id: findTechnicianRelationId(store, 'black', between) ?? '0',
      }
    })
    return { list: rows, count: total }
  })

  // The app expects the rows of this response in `result` instead of `data`.
  api.script<Fields>('appoint.getProject', ({ fields }) => {
    const { records } = paginate(listBookableServices(store, String(fields.shop_id)), fields)
    return Response.json({ code: 0, message: '', result: records })
  })
}
