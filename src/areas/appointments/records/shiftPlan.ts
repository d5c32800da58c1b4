import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { MessageKey } from '@/locales'

/** A working pattern of one day. Its times are the shop's own. */
export interface ShiftPlan {
  id: string
  name: string
  start_time?: string
  end_time?: string
  /** How many customers can book the same time. */
  appointment_num?: Code
  /** In minutes. */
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
