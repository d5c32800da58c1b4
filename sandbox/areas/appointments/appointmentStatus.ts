import type { EndpointGroup } from '../../app.ts'
import { canAccess } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'
import type { Appointment, Status } from './appointments.samples.ts'
import type { BookableSubject } from './subjects.samples.ts'

/** The new state, and who has brought it about. */
type StatusChange = { order_id: string; status: Status | `${Status}` } & Pick<
  Appointment,
  `write_off_${'time' | 'user_id' | 'user_name' | 'shop_id' | 'shop_name'}`
>

/** From which states an appointment gets into another one. */
const previousStatuses: Partial<Record<Status, Status[]>> = { 2: [1, 6], 3: [2], 4: [3], 5: [1, 6] }

/** By what customers book somebody. */
export const findBookableSubjectOfUser = (
  { subjects }: Store,
  user: User | undefined,
): BookableSubject | undefined => subjects.rows.find((one) => one.subject_id === user?.id)

/** Whoever serves takes the place of a colleague who was booked. A room or a device stays booked until the service ends. */
export const servingSubjectId = (store: Store, provider: User, { appoint_id }: Appointment): string => {
  const booked = store.subjects.rows.find(({ id }) => id === appoint_id)
  return (
    (booked?.cate_id !== 1 && booked?.id) || (findBookableSubjectOfUser(store, provider)?.id ?? appoint_id)
  )
}

/** Clerks have nothing to do with what others serve. */
export const isManagerOfAppointment = (user: User | undefined, appointment: Appointment): boolean =>
  Boolean(user && user.type !== '3' && canAccess(appointment))

/** An appointment is accepted or called off, its service begins and ends. */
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
    // Whom the customer has booked, serves him. What is nobody's yet is taken by whoever accepts it.
    const appoint_id =
      to === 2 && !appointment.appoint_id ? findBookableSubjectOfUser(store, user)?.id : undefined
    appointments.changeIf(
      order_id,
      { status: previousStatuses[to] ?? [] },
      {
        ...writtenOff,
        status: to,
        // Phones write it without leading zeros.
        ...(write_off_time && { write_off_time: timeText(new Date(write_off_time)) }),
        ...(appoint_id && { appoint_id }),
      },
      '预约单状态已变更，请刷新后重试',
    )
  })

  /** The user is named by the own id or by that of the consumer account. */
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
