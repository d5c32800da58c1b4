import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, filterAndSort } from '../../framework/createTable.ts'
import { listPooledAppointments } from './pool.ts'
import { toAppointmentReply } from './replies.ts'

export const appointmentListEndpoints: EndpointGroup = (api, store) => {
  const { appointments, subjects } = store

  api.script<Fields>('Appoint.appointOrderList', ({ user, fields }) => {
    const { shop_id, appoint_id, order_id, seize_list, status, page, limit } = fields
    if (String(seize_list) === '1') return listPooledAppointments(store, fields)
    // Clerks whom customers can't book have no `appoint_id`, and therefore no appointments.
    if (user?.type === '3' && !appoint_id && !order_id) return { list: [], count: 0 }
    // Technicians also serve customers of other shops. If the request contains a technician's id, the shop's id is ignored.
    const asked = { id: order_id, ...(appoint_id ? { appoint_id } : { shop_id }), status, page, limit }
    const { records, total } = paginate(filterAndSort(appointments.rows, { descs: 'created_at' }), asked)
    return { list: records.map((one) => toAppointmentReply(store, one)), count: total }
  })

  api.script<{ shop_id?: string; user_id?: string }>('Appoint.orderStatisticsHead', ({ fields }) => {
    const { shop_id, user_id } = fields
    const mine = appointments.rows.filter((one) =>
      user_id
        ? subjects.rows.find(({ id }) => id === one.appoint_id)?.subject_id === user_id
        : one.shop_id === shop_id,
    )
    const count = (status: number) => mine.filter((one) => one.status === status).length
    return { order_status_1: count(1), order_status_2: count(2), order_status_3: count(3) }
  })
}
