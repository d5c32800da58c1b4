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

/** The account behind a subject, if it is a person. */
export const findUserOfBookableSubject = ({ users }: Store, subject: BookableSubject | undefined) =>
  users.rows.find((user) => user.id === subject?.subject_id)

/** Whoever has closed his account has left the shop. */
export const isStillEmployed = (store: Store, subject: BookableSubject): boolean =>
  !findUserOfBookableSubject(store, subject)?.closed

/** An appointment with the names that belong to its ids. */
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

/** A subject as the shop sees it, with how many bookings it has and has had. */
export function toBookableSubjectReply(store: Store, { id, projects, ...subject }: BookableSubject) {
  const staff = findUserOfBookableSubject(store, { id, projects, ...subject })
  const count = (...wanted: Status[]) =>
    store.appointments.rows.filter((one) => one.appoint_id === id && wanted.includes(one.status)).length
  return {
    ...subject,
    appoint_id: id,
    appoint_name: subject.name,
    /** 1 a person; the app calls all others technicians. */
    status: subject.cate_id,
    staff_id: staff?.id ?? '',
    staff_name: staff?.nickName ?? '',
    phone_tel: staff?.phone ?? '',
    project_list: [projects],
    wait_appoint: count(1, 2, 3, 6),
    history_appoint: count(4, 5),
  }
}
