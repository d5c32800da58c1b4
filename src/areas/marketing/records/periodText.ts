import type { Period } from '../api/activities'

/** Where it is too long for a line, each moment keeps its day and time together. */
export const periodText = ({ validBeginTime, validEndTime }: Period) =>
  [validBeginTime, validEndTime].map((moment) => (moment ?? '').replace(' ', '\u00a0')).join(' - ')
