import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { MessageKey } from '@/locales'

/** Working hours of one day, in the shop's time zone. */
export interface ShiftPlan {
  id: string
  name: string
  start_time?: string
  end_time?: string
  /** Number of customers who can book the same time slot. */
  appointment_num?: Code
  /** Length of one bookable time slot in minutes. */
  time_interval?: Code | null
  rest_start_time?: string | null
  rest_end_time?: string | null
  status: Code
}

const planStates: Record<1 | 2 | 3, { text: MessageKey; turn: 'yours' | 'over' }> = {
  1: { text: 'staffClasses.Active', turn: 'over' },
  2: { text: 'staffClasses.check', turn: 'yours' },
  3: { text: 'staffClasses.voided', turn: 'over' },
}

export const isActiveShiftPlan = ({ status }: ShiftPlan): boolean => is(status, 1)

export const shiftPlanState = ({ status }: ShiftPlan): { text: MessageKey; turn: 'yours' | 'over' } =>
  planStates[([1, 2] as const).find((one) => is(status, one)) ?? 3]
