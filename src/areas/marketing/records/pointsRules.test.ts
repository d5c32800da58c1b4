import { expect, test } from 'vitest'
import {
  isSignInDayWithoutRewardPoints,
  mergeSignInDays,
  fillInPointsRules,
  addSignInDay,
} from './pointsRules'

test('of several records of a kind the last one counts, and those of other kinds none', () => {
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

test('days are numbered on from those that are there', () => {
  expect(addSignInDay([])).toEqual([{ name: '第1天', posts: '', sort: 1 }])
  expect(addSignInDay(addSignInDay([])).at(-1)).toEqual({ name: '第2天', posts: '', sort: 2 })
})

const days = (...points: number[]) =>
  points.map((posts, at) => ({ name: `第${at + 1}天`, posts, sort: at + 1 }))

test.each([
  ['each day keeps what a colleague has made of it', days(5, 1, 1), days(1, 1, 9), days(5, 1, 9)],
  ['days that he has added stay', days(5, 1, 1), days(1, 1, 1, 7), days(5, 1, 1, 7)],
  ['days that he has taken out stay out', days(5, 1, 1), days(1, 9), days(5, 9)],
  ['the user’s own number counts', days(5, 1), days(1, 9, 1, 7), days(5, 9)],
  ['the user adds the same day', days(5, 1, 1, 3), days(1, 1, 1, 7), days(5, 1, 1, 3)],
])('sign-in: %s', (_, made, now, merged) => {
  expect(mergeSignInDays(days(1, 1, 1), made, now)).toEqual(merged)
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
])('a day with %j points lacks them: %s', (posts, isMissing) => {
  expect(isSignInDayWithoutRewardPoints({ name: '第1天', sort: 1, posts })).toBe(isMissing)
})
