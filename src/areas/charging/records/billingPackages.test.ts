import { expect, test } from 'vitest'
import { gearLowerBound, moveRowUp } from './billingPackages'

test.each([
  [['168'], ['0']],
  [
    ['168', undefined, '400'],
    ['0', '168', ''],
  ],
])('gears up to %j W begin at %j W', (highs, lows) => {
  const gears = highs.map((gaodan) => ({ gaodan }))
  expect(gears.map((_, at) => gearLowerBound(gears, at))).toEqual(lows)
})

test.each([
  [0, 'abc'],
  [1, 'bac'],
  [2, 'acb'],
])('the row at %i moves up: %s', (at, order) => {
  expect(moveRowUp(['a', 'b', 'c'], at).join('')).toBe(order)
})
