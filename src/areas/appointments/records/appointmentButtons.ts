import { is } from '@/common/codes'
import type { AppointOrder } from './appointment'

/** What decides about the buttons, besides the appointment. */
export interface ButtonSettings {
  /** Services are started and ended in the app; elsewhere the customer's code is scanned. */
  startsServicesInApp: boolean
  /** Whether customers can book the user. */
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

/** What can be done with an appointment; what takes it away comes last. */
export const appointmentButtons = (
  order: AppointOrder,
  setting: ButtonSettings,
): ('assign' | 'accept' | 'start' | 'end' | 'cancel' | 'reject')[] =>
  (Object.keys(rules) as AppointmentButton[]).filter((button) => rules[button](order, setting))

/** Those that an appointment can wait for: where several show, for the first. */
const nextStepButtons: readonly AppointmentButton[] = ['assign', 'accept', 'start', 'end']

export const findNextStepButton = (buttons: readonly AppointmentButton[]) =>
  buttons.find((button) => nextStepButtons.includes(button))

export const isCancelOrReject = (button: AppointmentButton) => button === 'cancel' || button === 'reject'

/** Whether somebody has to find the way to the customer. */
export const needsNavigation: (
  order: AppointOrder,
  setting: Pick<ButtonSettings, 'startsServicesInApp'>,
) => boolean = ({ status, service_type }, { startsServicesInApp }) =>
  is(status, 2) || (is(service_type, 2) && !startsServicesInApp)
