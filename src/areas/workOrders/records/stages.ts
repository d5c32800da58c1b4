import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** How far a work order has come, by the codes of its `status`. One that was cancelled or paid back is at none of them. */
export const stages = {
  new: 11,
  open: 31,
  /** It has a worker, who has yet to confirm it. */
  taken: 32,
  /** By him, and waits for his scheme; without one it is ready at once. */
  confirmed: 33,
  schemeSent: 34,
  /** Its price is still to be offered. */
  unpriced: 35,
  priced: 36,
  ready: 51,
  inService: 52,
  served: 71,
  /** By the customer. */
  accepted: 72,
  completed: 73,
} as const

export type Stage = keyof typeof stages

export const isAtStage = (
  order: { status?: Code | null } | null | undefined,
  ...allowed: readonly Stage[]
): boolean => is(order?.status, ...allowed.map((stage) => stages[stage]))
