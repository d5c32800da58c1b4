import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import { pickSampleCustomerOfShop } from '../shared/customerPhone.ts'
import { type Appointment, unconfirmedBookingStatus } from './appointments.samples.ts'
import { isStillEmployed } from './replies.ts'
import { type BookableSubjectSlot, countBookings } from './slots.ts'
import type { BookableSubject } from './subjects.samples.ts'

/** Creates the message that tells a shop about a new booking. Tapping the message opens the appointment. */
export const newBookingNotice = ({ id, shop_id, user_name, start_time, project }: Appointment) => ({
  shopId: shop_id,
  categoryCode: 'appointment',
  eventCode: 'appointment_made',
  eventName: '新预约提醒',
  messageContent: `${user_name}预约了${start_time.slice(0, 16)}的${project}。`,
  extras: { page: `/businessPackage/pages/appoint/appointOrderDetail?order_id=${id}` },
})

const slotText = ({ from, until }: BookableSubjectSlot) => `${from.slice(5)}-${until.slice(11)}`

/** Lets testers book a worker or a room on the simulated phone of a customer. The customer pays later, at the shop. */
export const offerBookingOnCustomerPhone: EndpointGroup = (_, store) => {
  const { appointments, customerPhone, goods, messages, shops, slots, subjects } = store

  const freeSlots = (subject: BookableSubject) =>
    slots.rows
      .filter((slot) => slot.appoint_id === subject.id && slot.status === 1 && slot.from > timeText())
      .filter((slot) => countBookings(store, slot) < slot.places)
      .sort((one, other) => one.from.localeCompare(other.from))

  /** Returns the services of a worker or a room, except services that the shop no longer sells. */
  const offeredServices = ({ projects }: BookableSubject) =>
    projects.filter(({ project_id }) =>
      goods.rows.some(({ id, shelf }) => id === project_id && Number(shelf) === 1),
    )

  /** Ids of the appointments that were booked on the simulated phone. Sample appointments aren't included. */
  const bookedIds = new Set<string>()

  function bookSlot(subject: BookableSubject, entered: Record<string, string>) {
    const slot = freeSlots(subject).find((one) => slotText(one) === entered.time) ?? refuse('该时段已约满')
    const { project_id, project } =
      offeredServices(subject).find((one) => one.project === entered.project) ?? refuse('请选择服务')
    const { id: shop_id, address, latitude, longitude } = shops.get(subject.shop_id)
    const {
      id: user_id,
      nickName: user_name,
      phone: phone_tel,
      headimgUrl,
    } = pickSampleCustomerOfShop(shop_id, store)
    const made = appointments.add({
      ...{ user_id, user_name, phone_tel, user_avatar: headimgUrl },
      ...{ shop_id, address, latitude, longitude, project_id, project },
      status: subject.need_examine === 1 ? unconfirmedBookingStatus(store.settings) : 2,
      service_type: 1,
      appoint_id: subject.id,
      start_time: `${slot.from}:00`,
      end_time: `${slot.until}:00`,
      servie_time: (Date.parse(slot.until) - Date.parse(slot.from)) / 60_000,
      created_at: timeText(),
      pay_time: '',
      remark: entered.remark ?? '',
    })
    bookedIds.add(made.id)
    messages.add(newBookingNotice(made))
  }

  // For each accepted booking, the simulated customer's phone shows the content of a QR code. The shop scans this QR code when
  // the customer arrives.
  customerPhone.offer(() =>
    appointments.rows
      .filter(({ id, status }) => bookedIds.has(id) && status === 2)
      .map(({ id, user_id, shop_id, project, start_time }) => ({
        id: `code-${id}`,
        about: () => ({
          title: `${project} ${start_time.slice(0, 16)} 核销码`,
          note: JSON.stringify({ order_id: id, user_id, shop_id }),
        }),
        answers: {},
      })),
  )

  customerPhone.offer(() =>
    subjects.rows
      .filter((subject) => isStillEmployed(store, subject))
      .map((subject) => ({
        subject,
        services: offeredServices(subject).map(({ project }) => project),
        times: freeSlots(subject).map(slotText),
      }))
      .filter(({ services, times }) => services.length && times.length)
      .map(({ subject, services, times }) => ({
        id: `book-${subject.id}`,
        about: () => ({ title: `预约 ${subject.name}`, note: shops.get(subject.shop_id).name }),
        entries: { project: services, time: times, remark: '备注' },
        answers: {
          book: { text: '预约', act: (entered: Record<string, string>) => bookSlot(subject, entered) },
        },
      })),
  )
}
