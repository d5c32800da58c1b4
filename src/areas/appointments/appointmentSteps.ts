/*
 * Carries out the steps a user can take with an appointment: accept, cancel or reject it, start
 * its service, or assign it to somebody. Each step asks for confirmation or a choice where needed,
 * sends its request and then reports success or opens the next page. A failed request throws out
 * of the step, so what follows it doesn't run.
 */
import { unwrap } from '@/api/reply'
import { withLatest } from '@/components/requests/loadBeforeAction'
import { unwrapWithSuccessToast } from '@/components/requests/useAction'
import { t } from '@/locales'
import { showActionSheet, confirm, toast } from '@/platform/dialogs'
import { open } from '@/platform/router'
import { ownBookableSubject } from '@/store/records'
import {
  setAppointmentAcceptedOrCancelled,
  getAppointment,
  pushOrderIntoPool,
  shopUseAppointOrder,
  changeAppointmentStatus,
} from './api/appointments'
import { describeAppointment } from './records/appointment'
import type { AppointOrder } from './records/appointment'
import type { AppointmentSettings } from './records/appointmentSettings'

export async function acceptOrCancelAppointmentWithToast(order: AppointOrder, status: 2 | 5) {
  // Loads the appointment again before accepting or cancelling it. A colleague may have assigned the appointment to another
  // worker since the list was loaded.
  const now = await withLatest(order, () => unwrap(getAppointment(order.order_id)))
  // Sends the `staff_id` of the reloaded appointment, not the one from the list.
  await unwrap(setAppointmentAcceptedOrCancelled(now, status))
  toast(t('reservation.acceptedSuccessfully'))
}

/**
 * Uses `changeAppointmentStatus`, which also sends the id of the user who rejects.
 */
export async function rejectAppointmentWithToast(order: AppointOrder) {
  await unwrapWithSuccessToast(changeAppointmentStatus(order, 5))
}

export async function startService({ order_id }: AppointOrder, user_id: string) {
  await unwrap(shopUseAppointOrder({ order_id, user_id }))
  toast(t('reservation.Successful'))
}

/**
 * Stops with a toast if the user has no `subject_id`, since the request needs one as the serving
 * worker.
 */
export async function confirmAndStartOwnService(order: AppointOrder) {
  const { subject_id } = ownBookableSubject()
  if (!subject_id) return toast(t('reservation.toastOne'))
  // The project is left out of the description because the question names it on its second line.
  const whose = describeAppointment({ ...order, project: undefined })
  const question = `${whose}\n确定开始‘${order.project}’的服务？`
  if (await confirm(question, '开始服务')) await startService(order, subject_id)
}

/**
 * Lets the user assign an appointment to a worker of the shop, or put it into the pool from which technicians take appointments.
 */
export async function chooseAndStartAssigning(order: AppointOrder, { offers }: AppointmentSettings) {
  const { project_id, order_id, appoint_id, shop_id } = order
  const handOver = () =>
    open('adminPackage/pages/appointmentList/staffList', { project_id, order_id, appoint_id, shop_id }, order)
  // Pool entries that the settings don't offer become `false` and are filtered out before the
  // sheet is shown, so its indexes match `ways`. With only `offers.all` set, index 1 is the pool
  // for all technicians.
  const ways = [
    { text: '指派给店员', go: handOver },
    offers.partners && { text: '指派给抢单大厅 (仅合作技师可抢)', go: () => confirmAndOfferToPool(order, 2) },
    offers.all && { text: '指派给抢单大厅 (所有技师可抢)', go: () => confirmAndOfferToPool(order, 1) },
  ].filter((way) => way !== false)
  const chosen = await showActionSheet(
    ways.map(({ text }) => text),
    `指派订单：${describeAppointment(order)}`,
  )
  // Compared with `undefined` because index 0, the handover to a colleague, is a valid choice.
  if (chosen !== undefined) await ways[chosen]!.go()
}

async function confirmAndOfferToPool(order: AppointOrder, offeredTo: 1 | 2) {
  if (!(await confirm(`${describeAppointment(order)}\n确认转到抢单大厅?`, '转到大厅'))) return
  await unwrapWithSuccessToast(pushOrderIntoPool(order.order_id, offeredTo))
  open('adminPackage/pages/appointmentList/OrderGrabbingHall/OrderGrabbingHall')
}
