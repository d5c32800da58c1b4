import { withoutSeconds } from '@/common/dates'
import type { Period } from '../api/activities'

/**
 * Returns the start and end of a period as text. Dates with a time are written on two lines, because they don't fit on one line.
 */
export const rangeText = (...ends: (string | null | undefined)[]): string =>
  ends.filter(Boolean).join(ends.some((end) => end?.includes(' ')) ? '\n- ' : ' - ')

type PeriodEnds = Omit<Period, 'validTime'>

export const periodText = ({ validBeginTime, validEndTime }: PeriodEnds): string =>
  rangeText(validBeginTime, validEndTime)

/** Returns the period without seconds, so that it fits on one line. */
export const periodTextInOneLine = ({ validBeginTime, validEndTime }: PeriodEnds): string =>
  [validBeginTime, validEndTime].map(withoutSeconds).filter(Boolean).join(' - ')
