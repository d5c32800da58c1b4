import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { timestampOf, pad2 } from '@/common/dates'
import { serverNow } from '@/platform/serverTime'
import type { Exam } from './exam'

/** Nothing where the back end does not say how many there are. */
export const attemptsLeft = ({
  max_num,
  userJoinInfo,
}: Pick<Exam, 'max_num' | 'userJoinInfo'>): number | undefined =>
  isEmpty(max_num) ? undefined : Number(max_num) - Number(userJoinInfo?.userJoinCount ?? 0)

/** The back end's language has an empty list for a record that is missing. */
export const hasAttemptInProgress = ({ userJoinInfo }: Pick<Exam, 'userJoinInfo'>): boolean =>
  Boolean(userJoinInfo?.lastUnderway) && !Array.isArray(userJoinInfo?.lastUnderway)

/** An attempt that has begun counts already: it can be finished though none is left. */
export const canStartOrResumeExam = (exam: Pick<Exam, 'max_num' | 'userJoinInfo'>): boolean =>
  hasAttemptInProgress(exam) || attemptsLeft(exam) !== 0

/** How often the user can be warned for leaving the app. */
export const appSwitchLimitOrOne = ({ auto_submit }: Pick<Exam, 'auto_submit'>): number =>
  Number(auto_submit) || 1

/** What follows when he has left it so many times: the first time passes without a word. */
export function appSwitchStatus(
  allowedSwitches: number,
  switchesSoFar: number,
): { switchesLeft: number; needsWarning: boolean; isExamOver: boolean } {
  const switchesLeft = allowedSwitches + 1 - switchesSoFar
  return { switchesLeft, needsWarning: switchesLeft < allowedSwitches, isExamOver: switchesLeft <= 0 }
}

/** Whole seconds until such a time as "2026-12-23 10:30:00"; nothing without one. */
export function secondsUntil(time: string | null | undefined, now = serverNow()): number | undefined {
  const seconds = Math.floor((timestampOf(time ?? '') - now) / 1000)
  return Number.isNaN(seconds) ? undefined : Math.max(seconds, 0)
}

/** As in "04'07''". */
export function minutesAndSecondsText(
  start: string | null | undefined,
  end: string | null | undefined,
): string {
  const seconds = (timestampOf(end ?? '') - timestampOf(start ?? '')) / 1000
  return seconds >= 0 ? `${pad2(Math.floor(seconds / 60))}'${pad2(Math.floor(seconds % 60))}''` : '--'
}

export const toWholeMinutes = (seconds: Code | null | undefined): number | undefined =>
  isEmpty(seconds) ? undefined : Math.floor(Number(seconds) / 60)
