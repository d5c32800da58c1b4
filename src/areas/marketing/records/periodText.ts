import type { Period } from '../api/activities'

/** A line for each end: together they are too long for one. */
export const periodText = ({ validBeginTime, validEndTime }: Omit<Period, 'validTime'>) =>
  [validBeginTime, validEndTime].filter(Boolean).join('\n- ')
