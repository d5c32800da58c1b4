import { expect, test } from 'vitest'
import { isUnset, rulesFrom, withOneMore } from './pointsRules'

test('of several records of a kind the last one counts, and those of other kinds none', () => {
  const birthday = { pointsType: '8', status: '1', presentPoints: 5 }
  const rules = rulesFrom([birthday, { ...birthday, presentPoints: 20 }, { pointsType: 99, status: 1 }])
  expect(rules).toHaveLength(16)
  expect(rules[2]).toMatchObject({ pointsType: '8', presentPoints: 20, repeatSeconds: 0 })
  expect(rules.filter(({ status }) => status)).toHaveLength(1)
  expect(rulesFrom([], rules)).toEqual(rules)
})

test('days are numbered on from those that are there', () => {
  expect(withOneMore([])).toEqual([{ name: '第1天', posts: '', sort: 1 }])
  expect(withOneMore(withOneMore([])).at(-1)).toEqual({ name: '第2天', posts: '', sort: 2 })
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
  expect(isUnset({ name: '第1天', sort: 1, posts })).toBe(isMissing)
})
