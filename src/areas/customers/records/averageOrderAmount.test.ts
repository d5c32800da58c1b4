/*
 * Checks that the average comes back as text with two decimals, but as the number 0 when the count
 * is zero or missing.
 */
import { expect, test } from 'vitest'
import { averageOrderAmount } from './averageOrderAmount'

test.each([
  [{ amount: 100, count: 3 }, '33.33'],
  [{ amount: '1288.50', count: '2' }, '644.25'],
  [{ amount: 20, count: 0 }, 0],
  [{ amount: null, count: 4 }, '0.00'],
  [{}, 0],
])('calculates the average order amount for %j: %s', (bought, expected) => {
  expect(averageOrderAmount(bought)).toBe(expected)
})
