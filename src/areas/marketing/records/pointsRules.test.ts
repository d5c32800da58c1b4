import { expect, test } from 'vitest'
import { mergeChanges } from '@/common/merge'
import {
  isSignInDayWithoutRewardPoints,
  toConsecutiveDays,
  fillInPointsRules,
  addSignInDay,
} from './pointsRules'

test('uses only the last points rule if several stored rules have the same type', () => {
  const birthday = { pointsType: '8', status: '1', presentPoints: 5 }
  const rules = fillInPointsRules([
    birthday,
    { ...birthday, presentPoints: 20 },
    { pointsType: 99, status: 1 },
  ])
  expect(rules).toHaveLength(16)
  expect(rules[2]).toMatchObject({ pointsType: '8', presentPoints: 20, repeatSeconds: 0 })
  expect(rules.filter(({ status }) => status)).toHaveLength(1)
  expect(fillInPointsRules([], rules)).toEqual(rules)
})

test('adds the next day to the list of rewards for daily sign-ins', () => {
  expect(addSignInDay([])).toEqual([{ name: '第1天', posts: '', sort: 1 }])
  expect(addSignInDay(addSignInDay([])).at(-1)).toEqual({ name: '第2天', posts: '', sort: 2 })
})

const days = (...points: number[]) =>
  points.map((posts, at) => ({ name: `第${at + 1}天`, posts, sort: at + 1 }))

const before = days(1, 1, 1)

test.each([
  ['a colleague has changed a day', days(5, 1, 1), days(1, 1, 9), days(5, 1, 9)],
  ['a colleague has added a day', days(5, 1, 1), days(1, 1, 1, 7), days(5, 1, 1, 7)],
  ['a colleague has removed a day', days(5, 1, 1), days(1, 9), days(5, 9)],
  ['the user has removed a day and a colleague has added one', days(5, 1), days(1, 9, 1, 7), days(5, 9)],
  ['both users have added a day', days(5, 1, 1, 3), days(1, 1, 1, 7), days(5, 1, 1, 3)],
])('merges the changes of two users to the rewards for daily sign-ins: %s', (_, made, now, merged) => {
  const days = mergeChanges<object>({ ...before }, { ...made }, { ...now })
  expect(toConsecutiveDays(days as typeof made)).toEqual(merged)
})

test.each([
  [undefined, true],
  [null, true],
  ['', true],
  [0, true],
  ['0', true],
  ['5', false],
  [10, false],
  ['1.5', true],
  ['-5', true],
])('checks the points %j for a daily sign-in (missing or invalid: %s)', (posts, isMissing) => {
  expect(isSignInDayWithoutRewardPoints({ name: '第1天', sort: 1, posts })).toBe(isMissing)
})
