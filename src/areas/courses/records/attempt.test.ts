import { expect, test } from 'vitest'
import {
  appSwitchStatus,
  appSwitchLimitOrOne,
  attemptsLeft,
  canStartOrResumeExam,
  secondsUntil,
  minutesAndSecondsText,
} from './attempt'

test.each([
  ['first attempt', { max_num: 2 }, 2, true],
  ['all attempts used', { max_num: '2', userJoinInfo: { userJoinCount: '2' } }, 0, false],
  ['last attempt in progress', { max_num: 1, userJoinInfo: { userJoinCount: 1, lastUnderway: {} } }, 0, true],
  [
    'all attempts used, empty list for the attempt in progress',
    { max_num: 1, userJoinInfo: { userJoinCount: 1, lastUnderway: [] } },
    0,
    false,
  ],
  ['unknown number of allowed attempts', { max_num: null }, undefined, true],
  // If the back end reports more attempts than allowed, the remaining number is negative. The user can still open the exam, and
  // the back end decides whether a new attempt starts.
  ['more attempts than allowed', { max_num: 1, userJoinInfo: { userJoinCount: 2 } }, -1, true],
])('returns the remaining attempts at an exam and whether it can be started: %s', (_, exam, left, may) => {
  expect([attemptsLeft(exam), canStartOrResumeExam(exam)]).toEqual([left, may])
})

/** [how often the user may leave the app, remaining times in each warning]. With the limit 3, the warnings say 2, 1 and 0. */
test.each([
  [undefined, [0]],
  [0, [0]],
  ['1', [0]],
  [3, [2, 1, 0]],
])(
  'warns users who leave the app during an exam, and ends the exam with the last warning: limit %s',
  (auto_submit, warned) => {
    const allowance = appSwitchLimitOrOne({ auto_submit })
    const steps = Array.from({ length: allowance + 1 }, (__, at) => appSwitchStatus(allowance, at + 1))
    expect(steps.filter(({ needsWarning }) => needsWarning).map(({ switchesLeft }) => switchesLeft)).toEqual(
      warned,
    )
    expect(steps.map(({ isExamOver }) => isExamOver)).toEqual(steps.map((__, at) => at === steps.length - 1))
  },
)

test.each([
  ['2026-12-23 10:30:00', 1800],
  ['2026-12-23 10:00:01', 1],
  ['2026-12-23 10:00:00', 0],
  ['2026-12-22 10:00:00', 0],
  // Without an end time, there is no countdown. A countdown of 0 seconds would submit the attempt immediately.
  ['', undefined],
  [null, undefined],
])('calculates the remaining time of an exam attempt that ends at %s: %s seconds', (end, left) => {
  expect(secondsUntil(end, new Date(2026, 11, 23, 10).getTime())).toBe(left)
  if (left) expect(secondsUntil(end, new Date(2026, 11, 23, 10).getTime() + 1)).toBe(left - 1)
})

test.each([
  ['2026-12-23 10:04:07', `04'07''`],
  ['2026-12-23 11:05:03', `65'03''`],
  ['2026-12-24 11:00:00', `1500'00''`],
  ['', '--'],
])('formats the duration of an exam attempt from 10:00 to %s as %s', (end, text) => {
  expect(minutesAndSecondsText('2026-12-23 10:00:00', end)).toBe(text)
})
