/*
 * Covers the steps from scanning to completion: one endpoint creates the QR code, one returns the
 * details of the appointment, one lists the workers to choose from and the last one records who
 * served the customer. All of them read the shared store on each request, so a closed account has
 * an effect at once.
 */
import type { EndpointGroup } from '../../api.ts'
import { canAccess } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import { qrCodeUrl } from '../shared/qrCodes.ts'
import type { Appointment } from './appointments.samples.ts'
import { servingSubjectId } from './appointmentStatus.ts'
import { toAppointmentReply, isStillEmployed } from './replies.ts'

/**
 * Endpoints that complete an appointment when the shop scans its QR code. The field names differ from those of the other
 * appointment endpoints.
 */
export const appointmentWriteOffEndpoints: EndpointGroup = (api, store) => {
  const { appointments, subjects, users } = store

  const toScannedAppointment = (appointment: Appointment) => {
    const { order_id, staff_id, staff_name, shop_name, status } = toAppointmentReply(store, appointment)
    // If the booked worker no longer has an account, the response contains no worker id, so the shop has to choose another one.
    const isGone = users.rows.some(({ id, closed }) => id === staff_id && closed)
    // `staff_name` keeps the name of the booked worker even if `shopStaff` is null, so the reply
    // still tells who was booked.
    return {
      orderId: order_id,
      status,
      shopId: appointment.shop_id,
      shopName: shop_name,
      shopStaffId: isGone ? null : staff_id,
      shopStaff: isGone ? null : staff_name,
      staff_name,
      contact: appointment.user_name,
      appointTime: appointment.start_time,
      createdAt: appointment.created_at,
      payTime: appointment.pay_time,
    }
  }

  api.get('/workorder/appointOrder/detail', ({ query }) =>
    toScannedAppointment(appointments.get(query.orderId)),
  )
  api.get('/workorder/appointOrder/qrDetail', ({ query }) => {
    const { id, user_id, shop_id } = appointments.get(query.orderId)
    return { url: qrCodeUrl(JSON.stringify({ order_id: id, user_id, shop_id })) }
  })
  api.post('/workorder/appointOrder/writeOff', ({ body }) => {
    const appointment = appointments.get(body.orderId)
    // Has to come before the change, because `changeIf` is given only the id, the status condition
    // and the new values.
    if (!canAccess(appointment)) refuse('不是该门店的订单')
    const server = users.get(body.writeOffUserId)
    const done = { write_off_user_id: server.id, write_off_user_name: server.nickName }
    // Only an appointment with status 2 can be completed. Completion sets status 4, so a second
    // scan of the same code is refused with the message below.
    appointments.changeIf(
      body.orderId,
      { status: 2 },
      {
        status: 4,
        appoint_id: servingSubjectId(store, server, appointment),
        ...done,
        write_off_time: timeText(),
      },
      '该订单已取消或者不可用！',
    )
  })
  // `staffId` holds the same kind of id as `shopStaffId` in the details, so the booked worker can
  // be found in this list.
  api.get('/workorder/appointShopStaff/adminGetShopStaff', ({ query }) =>
    subjects.rows
      .filter((one) => one.cate_id === 1 && one.shop_id === query.shopId && isStillEmployed(store, one))
      .map((one) => ({ staffId: one.subject_id, staffName: one.name })),
  )
}
