import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { shortTimeText } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'
import type { MessageKey } from '@/locales'

/** 1 to be accepted … 6 to be assigned, 7 in the pool that technicians grab from. */
export type AppointmentStatus = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** What a customer has booked of somebody, as the script service keeps it. */
export interface AppointOrder {
  order_id: string
  /** As a number or a text. */
  status: Code
  status_name?: string
  /** 1 at the shop; any other is at the customer's, 2 with a way there. */
  service_type?: Code | null
  user_name?: string
  phone_tel?: string
  user_head_iamge?: string
  avatar?: string
  user_avatar?: string
  /** Who or what serves. */
  appoint_id?: string
  appoint_name?: string
  staff_id?: string
  staff_name?: string
  project_id?: string
  project?: string
  start_time?: string | null
  end_time?: string | null
  /** In minutes. */
  servie_time?: Code
  created_at?: string
  remark?: string | null
  shop_id?: string
  shop_name?: string
  address?: string | null
  latitude?: Code | null
  longitude?: Code | null
  /** What the subject earns, in yuan. */
  appoint_income?: Code | null
  /** The last step that was taken in the app, and by whom. */
  write_off_time?: string
  write_off_user_id?: string
  write_off_user_name?: string
  /** 1: may be grabbed. */
  is_seize?: Code
  /** 1: whoever serves belongs to the current shop. */
  belong_shop?: Code
  /** How the current shop stands to him; empty or "0" for not at all. */
  cooperate_id?: Code | null
  black_id?: Code | null
}

/** How an appointment stands, by the texts' keys, and whose turn it is. */
export const appointmentStates: Record<AppointmentStatus, { text: MessageKey; turn: 'yours' | 'over' }> = {
  1: { text: 'reservation.FavoriteSingle', turn: 'yours' },
  2: { text: 'reservation.ReceivingGuests', turn: 'yours' },
  3: { text: 'reservation.inService', turn: 'yours' },
  4: { text: 'reservation.completed', turn: 'over' },
  5: { text: 'reservation.Canceled', turn: 'over' },
  6: { text: 'reservation.assigned', turn: 'yours' },
  7: { text: 'reservation.waitSizeOrder', turn: 'yours' },
}

/** An appointment in a question: who comes, for what, and when. */
export const describeAppointment = ({ user_name, project, start_time }: AppointOrder): string =>
  joinWithCommas(user_name, project && `“${project}”`, shortTimeText(start_time))

/** Whether whoever has taken an order from the pool can still hand it back: its service has neither begun nor been cancelled. */
export const canReturnToPool = ({ status }: Pick<AppointOrder, 'status'>): boolean => !is(status, 3, 4, 5)

/** A list names some states; every other one reads as cancelled there. */
export const appointmentStateOrCancelled = (
  listedStatuses: readonly AppointmentStatus[],
  { status }: Pick<AppointOrder, 'status'>,
): { text: MessageKey; turn: 'yours' | 'over' } =>
  appointmentStates[listedStatuses.find((one) => is(status, one)) ?? 5]
