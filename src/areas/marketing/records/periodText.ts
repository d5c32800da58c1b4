import type { Period } from '../api/activities'

/** A line for each end: together they are too long for one. */
export const periodText = ({ validBeginTime, validEndTime }: Period) =>
  [validBeginTime, validEndTime].filter(Boolean).join('\n- ')
