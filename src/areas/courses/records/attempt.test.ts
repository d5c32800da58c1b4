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
  ['the first attempt', { max_num: 2 }, 2, true],
  ['the last one is used up', { max_num: '2', userJoinInfo: { userJoinCount: '2' } }, 0, false],
  [
    'the last one is under way',
    { max_num: 1, userJoinInfo: { userJoinCount: 1, lastUnderway: {} } },
    0,
    true,
  ],
  [
    'the last one is over, and an empty list stands for the one under way',
    { max_num: 1, userJoinInfo: { userJoinCount: 1, lastUnderway: [] } },
    0,
    false,
  ],
  ['nobody knows how many there are', { max_num: null }, undefined, true],
  // If the back end reports more attempts than allowed, the remaining number is negative. The user can still open the exam, and
  // the back end decides whether a new attempt starts.
  ['more were made than are allowed', { max_num: 1, userJoinInfo: { userJoinCount: 2 } }, -1, true],
])('%s', (_, exam, left, may) => {
  expect([attemptsLeft(exam), canStartOrResumeExam(exam)]).toEqual([left, may])
})

/** [how often the user may leave the app, remaining times in each warning]. With the limit 3, the warnings say 2, 1 and 0. */
test.each([
  [undefined, [0]],
  [0, [0]],
  ['1', [0]],
  [3, [2, 1, 0]],
])(
  'with %s switches allowed the user is warned, and the last warning ends the attempt',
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
])('an attempt that ends at %s has %s seconds left', (end, left) => {
  expect(secondsUntil(end, new Date(2026, 11, 23, 10).getTime())).toBe(left)
  if (left) expect(secondsUntil(end, new Date(2026, 11, 23, 10).getTime() + 1)).toBe(left - 1)
})

test.each([
  ['2026-12-23 10:04:07', `04'07''`],
  ['2026-12-23 11:05:03', `65'03''`],
  ['2026-12-24 11:00:00', `1500'00''`],
  ['', '--'],
])('an attempt from ten to %s has taken %s', (end, text) => {
  expect(minutesAndSecondsText('2026-12-23 10:00:00', end)).toBe(text)
})
