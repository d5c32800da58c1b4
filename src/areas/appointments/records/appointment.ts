import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { shortTimeText } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'
import type { MessageKey } from '@/locales'

/**
 * 1: waiting for acceptance, 2: waiting for service, 3: in service, 4: completed, 5: cancelled, 6: waiting for assignment, 7: in
 * the pool from which technicians take appointments.
 */
export type AppointmentStatus = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** An appointment, as returned by the back end. */
export interface AppointOrder {
  order_id: string
  /** Status of the appointment, as a number or as text. */
  status: Code
  status_name?: string
  /** 1: at the shop, 2 and other values: at the customer's address. */
  service_type?: Code | null
  user_name?: string
  /** Phone number of the customer, or of the shop if the order is in the hall of open appointments. */
  phone_tel?: string
  user_head_iamge?: string
  avatar?: string
  user_avatar?: string
  /** Id of the person, room or device that was booked. */
  appoint_id?: string
  appoint_name?: string
  staff_id?: string
  staff_name?: string
  project_id?: string
  project?: string
  start_time?: string | null
  end_time?: string | null
  /** Duration of the service in minutes. */
  servie_time?: Code
  created_at?: string
  remark?: string | null
  shop_id?: string
  shop_name?: string
  address?: string | null
  latitude?: Code | null
  longitude?: Code | null
  /** Expected income of the worker, in yuan. */
  appoint_income?: Code | null
  /**
   * Time when the service was started or completed, or the appointment was rejected. `write_off_user_id` and
   * `write_off_user_name` identify the selected worker or, if no worker was selected, the user who changed the status.
   */
  write_off_time?: string
  write_off_user_id?: string
  write_off_user_name?: string
  /** 1: the user is allowed to take the appointment from the pool. */
  is_seize?: Code
  /** 1: the worker belongs to the current shop. */
  belong_shop?: Code
  /** Id of the partnership between the current shop and the technician. Empty or "0" if there isn't one. */
  cooperate_id?: Code | null
  black_id?: Code | null
}

/** Label of each appointment status. `turn` is "yours" if the shop has to act, and "over" if the appointment is finished. */
export const appointmentStates: Record<AppointmentStatus, { text: MessageKey; turn: 'yours' | 'over' }> = {
  1: { text: 'reservation.FavoriteSingle', turn: 'yours' },
  2: { text: 'reservation.ReceivingGuests', turn: 'yours' },
  3: { text: 'reservation.inService', turn: 'yours' },
  4: { text: 'reservation.completed', turn: 'over' },
  5: { text: 'reservation.Canceled', turn: 'over' },
  6: { text: 'reservation.assigned', turn: 'yours' },
  7: { text: 'reservation.waitSizeOrder', turn: 'yours' },
}

/** Describes an appointment in one line for confirmation dialogs: customer, service and time. */
export const describeAppointment = ({ user_name, project, start_time }: AppointOrder): string =>
  joinWithCommas(user_name, project && `“${project}”`, shortTimeText(start_time))

/**
 * Whether a technician can still return an appointment to the pool. This isn't possible once the service has started or the
 * appointment is cancelled.
 */
export const canReturnToPool = ({ status }: Pick<AppointOrder, 'status'>): boolean => !is(status, 3, 4, 5)

/** Returns the label for an appointment's status. A status that isn't in `listedStatuses` is shown as cancelled. */
export const appointmentStateOrCancelled = (
  listedStatuses: readonly AppointmentStatus[],
  { status }: Pick<AppointOrder, 'status'>,
): { text: MessageKey; turn: 'yours' | 'over' } =>
  appointmentStates[listedStatuses.find((one) => is(status, one)) ?? 5]
