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
  // As texts 9 would be more than 10; in binary 1.15 is a little less.
  ['9', '10', '-10%', '- 10.00 %'],
  ['1.15', '1', '+ 15%', '+ 15.00 %'],
  [null, 100, '', ''],
  [5, undefined, '', ''],
])('%s after %s is "%s", or "%s"', (now, past, whole, exact) =>
  expect([formatWholePercentChange(now, past), formatExactPercentChange(now, past)]).toEqual([whole, exact]),
)
