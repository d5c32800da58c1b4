import { is } from '@/common/codes'
import type { AppointOrder } from './appointment'

/** What decides about the buttons, besides the appointment. */
export interface Setting {
  /** Services are started and ended in the app; elsewhere the customer's code is scanned. */
  startsServicesInApp: boolean
  /** Whether customers can book the user. */
  isBookable: boolean
}

type Rule = (order: AppointOrder, setting: Setting) => boolean

const isUnassigned: Rule = ({ status }) => is(status, 6)
const isToAnswer: Rule = ({ status }, { startsServicesInApp, isBookable }) =>
  (is(status, 1) && !startsServicesInApp) || (is(status, 6) && isBookable)

const rules = {
  assign: isUnassigned,
  accept: isToAnswer,
  start: ({ status }, { startsServicesInApp }) => startsServicesInApp && is(status, 2),
  end: ({ status }, { startsServicesInApp }) => startsServicesInApp && is(status, 3),
  cancel: isToAnswer,
  reject: isUnassigned,
} satisfies Record<string, Rule>

export type Button = keyof typeof rules

/** What can be done with an appointment; what takes it away comes last. */
export const buttonsOf = (order: AppointOrder, setting: Setting) =>
  (Object.keys(rules) as Button[]).filter((button) => rules[button](order, setting))

/** Those that an appointment can wait for: where several show, for the first. */
const steps: readonly Button[] = ['assign', 'accept', 'start', 'end']

export const nextStep = (buttons: readonly Button[]) => buttons.find((button) => steps.includes(button))

export const takesAway = (button: Button) => button === 'cancel' || button === 'reject'

/** Whether somebody has to find the way to the customer. */
export const leadsThere: (order: AppointOrder, setting: Pick<Setting, 'startsServicesInApp'>) => boolean = (
  { status, service_type },
  { startsServicesInApp },
) => is(status, 2) || (is(service_type, 2) && !startsServicesInApp)
