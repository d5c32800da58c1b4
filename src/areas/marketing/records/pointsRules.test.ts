import { expect, test } from 'vitest'
import { isSignInDayWithoutRewardPoints, fillInPointsRules, addSignInDay } from './pointsRules'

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
