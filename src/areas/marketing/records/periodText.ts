import type { Period } from '../api/activities'

/** Hours share a line; days with their time have one each, as they would break within a date. */
export const spanOf = (...ends: (string | null | undefined)[]) =>
  ends.filter(Boolean).join(ends.some((end) => end?.includes(' ')) ? '\n- ' : ' - ')

export const periodText = ({ validBeginTime, validEndTime }: Omit<Period, 'validTime'>) =>
  spanOf(validBeginTime, validEndTime)
