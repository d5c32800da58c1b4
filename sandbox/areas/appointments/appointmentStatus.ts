import type { EndpointGroup } from '../../api.ts'
import { canAccess } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'
import type { Appointment, Status } from './appointments.samples.ts'
import type { BookableSubject } from './subjects.samples.ts'

/** Request that sets a new appointment status and names the user who changed the status. */
type StatusChange = { order_id: string; status: Status | `${Status}` } & Pick<
  Appointment,
  `write_off_${'time' | 'user_id' | 'user_name' | 'shop_id' | 'shop_name'}`
>

/**
 * Allowed status changes of an appointment. The key is the new status, the list contains the possible statuses before the change.
 * E.g. 3 (in service) can only follow 2 (waiting for service).
 */
const previousStatuses: Partial<Record<Status, Status[]>> = { 2: [1, 6], 3: [2], 4: [3], 5: [1, 6] }

/** Returns a user's record in the list of people, rooms and devices that customers can book. */
export const findBookableSubjectOfUser = (
  { subjects }: Store,
  user: User | undefined,
): BookableSubject | undefined => subjects.rows.find((one) => one.subject_id === user?.id)

/**
 * Returns the id to store in `appoint_id` when the service of an appointment starts or is completed. For a booked room or device,
 * the id stays the same. Otherwise, it is the id of the worker who provides the service.
 */
export const servingSubjectId = (store: Store, provider: User, { appoint_id }: Appointment): string => {
  const booked = store.subjects.rows.find(({ id }) => id === appoint_id)
  return (
    (booked?.cate_id !== 1 && booked?.id) || (findBookableSubjectOfUser(store, provider)?.id ?? appoint_id)
  )
}

/** Whether the user is allowed to manage the appointment. Clerks can't manage appointments of their colleagues. */
export const isManagerOfAppointment = (user: User | undefined, appointment: Appointment): boolean =>
  Boolean(user && user.type !== '3' && canAccess(appointment))

/** Endpoints that accept or cancel an appointment, and start or end its service. */
export const appointmentStatusEndpoints: EndpointGroup = (api, store) => {
  const { appointments, users } = store

  function requireAccess(user: User | undefined, appointment: Appointment) {
    const isOwn = user && findBookableSubjectOfUser(store, user)?.id === appointment.appoint_id
    if (!isOwn && !isManagerOfAppointment(user, appointment)) refuse('只能处理本店或本人的预约单')
  }

  api.script<{ params: StatusChange }>('Appoint.updateAppointOrder', ({ user, fields: { params } }) => {
    const { order_id, status, write_off_time, ...writtenOff } = params
    const appointment = appointments.get(order_id)
    requireAccess(user, appointment)
    const to = Number(status) as Status
    if ([3, 4].includes(to) && !writtenOff.write_off_user_id) refuse('缺少核销人员')
    // If the appointment has no worker yet, it is assigned to the worker who accepts it.
    const appoint_id =
      to === 2 && !appointment.appoint_id ? findBookableSubjectOfUser(store, user)?.id : undefined
    appointments.changeIf(
      order_id,
      { status: previousStatuses[to] ?? [] },
      {
        ...writtenOff,
        status: to,
        // The app sends times without leading zeros, e.g. "9:5:3". They are stored with leading zeros.
        ...(write_off_time && { write_off_time: timeText(new Date(write_off_time)) }),
        ...(appoint_id && { appoint_id }),
      },
      '预约单状态已变更，请刷新后重试',
    )
  })

  /**
   * Starts the service of an appointment. `user_id` is the id of the worker's staff account, or of the worker's own account as a
   * customer.
   */
  api.script<{ order_id: string; user_id?: string }>('Appoint.shopUseAppointOrder', ({ user, fields }) => {
    const { order_id, user_id = '' } = fields
    const appointment = appointments.get(order_id)
    requireAccess(user, appointment)
    const server =
      users.rows.find((one) => one.id === user_id) ??
      users.rows.find((one) => one.userId === user_id && one.shopIds.includes(appointment.shop_id)) ??
      refuse('服务人员不存在')
    appointments.changeIf(
      order_id,
      { status: 2 },
      {
        status: 3,
        appoint_id: servingSubjectId(store, server, appointment),
        write_off_time: timeText(),
        write_off_user_id: server.id,
        write_off_user_name: server.nickName,
      },
      '预约单状态已变更，请刷新后重试',
    )
  })
}
