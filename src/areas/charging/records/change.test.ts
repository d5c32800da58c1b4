import { expect, test } from 'vitest'
import { formatExactPercentChange, formatWholePercentChange } from './change'

test.each([
  [120, 100, '+ 20%', '+ 20.00 %'],
  [80, 100, '-20%', '- 20.00 %'],
  [100, 100, '+ 0%', '- 0.00 %'],
  [99.6, 100, '0%', '- 0.40 %'],
  [5, 0, '', '+ 500 %'],
  [0.07, 0, '', '+ 7 %'],
  [0, 0, '', '+ 0 %'],
  [0, 40, '-100%', '- 100.00 %'],
  // The numbers can be texts. As text, "9" would be greater than "10", so the texts must be converted first.
  ['9', '10', '-10%', '- 10.00 %'],
  // In floating-point arithmetic, 1.15 - 1 is slightly less than 0.15, which would be cut off to 14 %.
  ['1.15', '1', '+ 15%', '+ 15.00 %'],
  [null, 100, '', ''],
  [5, undefined, '', ''],
])('compares the number %s with the earlier number %s: "%s", with decimals "%s"', (now, past, whole, exact) =>
  expect([formatWholePercentChange(now, past), formatExactPercentChange(now, past)]).toEqual([whole, exact]),
)
