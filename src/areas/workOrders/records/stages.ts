import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Stages of a work order with their `status` codes. Cancelled orders have other codes. */
export const stages = {
  new: 11,
  open: 31,
  /** Assigned to a worker who hasn't confirmed the order yet. */
  taken: 32,
  /** Confirmed by the worker, who now has to send a proposal. Orders without a proposal go straight to `ready`. */
  confirmed: 33,
  schemeSent: 34,
  /** Waits for workers to offer a price. */
  unpriced: 35,
  priced: 36,
  ready: 51,
  inService: 52,
  served: 71,
  /** The customer has checked the work and accepted it. */
  accepted: 72,
  completed: 73,
} as const

export type Stage = keyof typeof stages

export const isAtStage = (
  order: { status?: Code | null } | null | undefined,
  ...allowed: readonly Stage[]
): boolean => is(order?.status, ...allowed.map((stage) => stages[stage]))
