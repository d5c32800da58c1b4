/*
 * Checks how the two fees of a charging order are added and formatted.
 */
import { expect, test } from 'vitest'
import { chargeOrderCost } from './chargeOrder'

// 0.72 + 0.285 is 1.005, which must round up to 1.01. A single missing fee counts as 0.
test.each([
  [1.2, 0.35, '1.55'],
  ['1.2', '0.3', '1.50'],
  [0.1, 0.2, '0.30'],
  [0, 0, '0.00'],
  [0.72, 0.285, '1.01'],
  [3.5, null, '3.50'],
  [null, undefined, undefined],
])(
  'adds the electricity fee %s and the service fee %s of a charging order: %s',
  (electricityFee, serviceFee, cost) =>
    expect(chargeOrderCost({ id: '1', electricityFee, serviceFee })).toBe(cost),
)
