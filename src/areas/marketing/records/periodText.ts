import { withoutSeconds } from '@/common/dates'
import type { Period } from '../api/activities'

/** Hours share a line; days with their time have one each, as they would break within a date. */
export const rangeText = (...ends: (string | null | undefined)[]): string =>
  ends.filter(Boolean).join(ends.some((end) => end?.includes(' ')) ? '\n- ' : ' - ')

type PeriodEnds = Omit<Period, 'validTime'>

export const periodText = ({ validBeginTime, validEndTime }: PeriodEnds): string =>
  rangeText(validBeginTime, validEndTime)

/** To the minute, which has room in one line. */
export const periodTextInOneLine = ({ validBeginTime, validEndTime }: PeriodEnds): string =>
  [validBeginTime, validEndTime].map(withoutSeconds).filter(Boolean).join(' - ')
