/*
 * Checks the text and trend that compare a figure with the previous period.
 */
import { expect, test } from 'vitest'
import { compareFigures } from './boardFigures'

// If one side is 0, no ratio is formed and the other number is shown: 0 against 50 gives '-50'.
test.each([
  [120, 100, '+120.00%', 1],
  [80, 100, '-80.00%', -1],
  [100, 100, '+100.00%', 0],
  [0, 0, '+0%', 0],
  [0, 50, '-50', -1],
  [30, 0, '+30', 1],
  [undefined, null, '+0%', 0],
  ['0.00', '9.5', '-9.5', -1],
  ['9', '10', '-90.00%', -1],
  [12846.5, 9871.06, '+130.14%', 1],
  [-50, 100, '-50.00%', -1],
] as const)(
  'compares the sales %s with the sales %s of the previous period: "%s"',
  (newer, older, text, trend) => expect(compareFigures(newer, older)).toEqual({ text, trend }),
)
