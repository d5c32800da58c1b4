import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { timestampOf, pad2 } from '@/common/dates'
import { serverNow } from '@/platform/serverTime'
import type { Exam } from './exam'

/** Returns how many attempts the user has left. Returns undefined if the number of allowed attempts is unknown. */
export const attemptsLeft = ({
  max_num,
  userJoinInfo,
}: Pick<Exam, 'max_num' | 'userJoinInfo'>): number | undefined =>
  isEmpty(max_num) ? undefined : Number(max_num) - Number(userJoinInfo?.userJoinCount ?? 0)

/** Whether the user has an unfinished attempt. If not, `lastUnderway` can be an empty list instead of an object. */
export const hasAttemptInProgress = ({ userJoinInfo }: Pick<Exam, 'userJoinInfo'>): boolean =>
  Boolean(userJoinInfo?.lastUnderway) && !Array.isArray(userJoinInfo?.lastUnderway)

/** Whether the user can start or continue the exam. An attempt in progress can be finished even if no attempts are left. */
export const canStartOrResumeExam = (exam: Pick<Exam, 'max_num' | 'userJoinInfo'>): boolean =>
  hasAttemptInProgress(exam) || attemptsLeft(exam) !== 0

/**
 * Returns how often the user can leave the app during an exam. Leaving the app once more submits the exam. If the exam doesn't
 * set a limit, the user can leave the app once.
 */
export const appSwitchLimitOrOne = ({ auto_submit }: Pick<Exam, 'auto_submit'>): number =>
  Number(auto_submit) || 1

/**
 * Returns what happens when the user leaves the app during an exam. The first time has no effect, later times cause a warning,
 * and exceeding the limit ends the exam.
 */
export function appSwitchStatus(
  allowedSwitches: number,
  switchesSoFar: number,
): { switchesLeft: number; needsWarning: boolean; isExamOver: boolean } {
  const switchesLeft = allowedSwitches + 1 - switchesSoFar
  return { switchesLeft, needsWarning: switchesLeft < allowedSwitches, isExamOver: switchesLeft <= 0 }
}

/** Returns the whole seconds until a time such as "2026-12-23 10:30:00". Returns undefined if the time is missing. */
export function secondsUntil(time: string | null | undefined, now = serverNow()): number | undefined {
  const seconds = Math.floor((timestampOf(time ?? '') - now) / 1000)
  return Number.isNaN(seconds) ? undefined : Math.max(seconds, 0)
}

/** Returns the minutes and seconds between two times, e.g. "04'07''". */
export function minutesAndSecondsText(
  start: string | null | undefined,
  end: string | null | undefined,
): string {
  const seconds = (timestampOf(end ?? '') - timestampOf(start ?? '')) / 1000
  return seconds >= 0 ? `${pad2(Math.floor(seconds / 60))}'${pad2(Math.floor(seconds % 60))}''` : '--'
}

export const toWholeMinutes = (seconds: Code | null | undefined): number | undefined =>
  isEmpty(seconds) ? undefined : Math.floor(Number(seconds) / 60)
