/*
 * Checks the percentage of a target reached, which may exceed 100 and is 0 without a target or an
 * achieved value.
 */
import { expect, test } from 'vitest'
import { percentReached } from './percentReached'

test.each([
  [500, 2000, 25],
  [1, 3, 33.33],
  ['3000', '2000', 150],
  [2, 7, 28.57],
  [500, 0, 0],
  [500, '', 0],
  [null, 2000, 0],
])('calculates the progress of %j towards the target %j as %j%%', (achievedValue, targetValue, expected) => {
  expect(percentReached({ targetValue, achievedValue })).toBe(expected)
})
