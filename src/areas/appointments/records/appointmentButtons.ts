import { is } from '@/common/codes'
import type { AppointOrder } from './appointment'

/** Settings that determine which buttons an appointment has. */
export interface ButtonSettings {
  /** Whether technicians start and end services in the app. Otherwise, the shop scans the customer's QR code. */
  startsServicesInApp: boolean
  /** Whether customers can book the signed-in user. */
  isBookable: boolean
}

type Rule = (order: AppointOrder, setting: ButtonSettings) => boolean

const isUnassigned: Rule = ({ status }) => is(status, 6)
const isUnanswered: Rule = ({ status }, { startsServicesInApp, isBookable }) =>
  (is(status, 1) && !startsServicesInApp) || (is(status, 6) && isBookable)

const rules = {
  assign: isUnassigned,
  accept: isUnanswered,
  start: ({ status }, { startsServicesInApp }) => startsServicesInApp && is(status, 2),
  end: ({ status }, { startsServicesInApp }) => startsServicesInApp && is(status, 3),
  cancel: isUnanswered,
  reject: isUnassigned,
} satisfies Record<string, Rule>

export type AppointmentButton = keyof typeof rules

/** Returns the buttons of an appointment. Buttons that cancel or reject the appointment come last. */
export const appointmentButtons = (
  order: AppointOrder,
  setting: ButtonSettings,
): ('assign' | 'accept' | 'start' | 'end' | 'cancel' | 'reject')[] =>
  (Object.keys(rules) as AppointmentButton[]).filter((button) => rules[button](order, setting))

/** Buttons that change an appointment to its next status. The first visible one is highlighted. */
const nextStepButtons: readonly AppointmentButton[] = ['assign', 'accept', 'start', 'end']

export const findNextStepButton = (buttons: readonly AppointmentButton[]) =>
  buttons.find((button) => nextStepButtons.includes(button))

export const isCancelOrReject = (button: AppointmentButton) => button === 'cancel' || button === 'reject'

/** Whether to show a button for directions to the appointment's address. */
export const needsNavigation: (
  order: AppointOrder,
  setting: Pick<ButtonSettings, 'startsServicesInApp'>,
) => boolean = ({ status, service_type }, { startsServicesInApp }) =>
  is(status, 2) || (is(service_type, 2) && !startsServicesInApp)
