import type { Store } from '../../store.ts'
import type { Appointment, Status } from './appointments.samples.ts'
import type { BookableSubject } from './subjects.samples.ts'

const states: Record<Status, string> = {
  1: '待接单',
  2: '待服务',
  3: '服务中',
  4: '已完成',
  5: '已取消',
  6: '待指派',
  7: '待抢单',
}

/** Returns the user account of a bookable worker. Bookable rooms and devices have no account. */
export const findUserOfBookableSubject = ({ users }: Store, subject: BookableSubject | undefined) =>
  users.rows.find((user) => user.id === subject?.subject_id)

/** Whether a worker still works at the shop, i.e. still has a user account. */
export const isStillEmployed = (store: Store, subject: BookableSubject): boolean =>
  !findUserOfBookableSubject(store, subject)?.closed

/** Converts an appointment to the format of the response, and adds the names of the worker and the shop. */
export function toAppointmentReply(store: Store, { id, ...appointment }: Appointment) {
  const subject = store.subjects.rows.find((one) => one.id === appointment.appoint_id)
  const staff = findUserOfBookableSubject(store, subject)
  return {
    ...appointment,
    order_id: id,
    status_name: states[appointment.status],
    user_head_iamge: appointment.user_avatar,
    appoint_name: subject?.name ?? '',
    staff_id: staff?.id ?? '',
    staff_name: staff?.nickName ?? '',
    shop_name: store.shops.get(appointment.shop_id).name,
  }
}

/** Converts a bookable worker, room or device to the format of the response, and counts its open and past appointments. */
export function toBookableSubjectReply(store: Store, { id, projects, ...subject }: BookableSubject) {
  const staff = findUserOfBookableSubject(store, { id, projects, ...subject })
  const count = (...wanted: Status[]) =>
    store.appointments.rows.filter((one) => one.appoint_id === id && wanted.includes(one.status)).length
  return {
    ...subject,
    appoint_id: id,
    appoint_name: subject.name,
    /** Despite its name, this field contains the kind of the bookable record. 1: person, 3: room, 4: device. */
    status: subject.cate_id,
    staff_id: staff?.id ?? '',
    staff_name: staff?.nickName ?? '',
    phone_tel: staff?.phone ?? '',
    project_list: [projects],
    wait_appoint: count(1, 2, 3, 6),
    history_appoint: count(4, 5),
  }
}
