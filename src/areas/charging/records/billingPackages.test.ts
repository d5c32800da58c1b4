/*
 * Checks how power levels take their lower bounds from each other and how a row swaps places with
 * the one before it.
 */
import { expect, test } from 'vitest'
import { gearLowerBound, moveRowUp } from './billingPackages'

// The unfilled second level leaves the third without a lower bound.
test.each([
  [['168'], ['0']],
  [
    ['168', undefined, '400'],
    ['0', '168', ''],
  ],
])('derives the lower bounds of power levels from the upper bounds %j: %j', (highs, lows) => {
  const gears = highs.map((gaodan) => ({ gaodan }))
  expect(gears.map((_, at) => gearLowerBound(gears, at))).toEqual(lows)
})

test.each([
  [0, 'abc'],
  [1, 'bac'],
  [2, 'acb'],
])('moves the row at index %i of the list "abc" up, which gives "%s"', (at, order) => {
  expect(moveRowUp(['a', 'b', 'c'], at).join('')).toBe(order)
})
