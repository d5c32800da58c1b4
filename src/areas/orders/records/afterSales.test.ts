import { expect, test } from 'vitest'
import { isDecisionApplied } from './afterSales'

test.each([
  [1, 11, true, true],
  ['1', 1, true, false],
  [1, 12, true, false],
  [1, 12, false, true],
  [2, 20, true, true],
  [2, '21', true, true],
  [2, 213, false, true],
  [21, 211, false, false],
  [21, undefined, true, false],
])(
  'checks whether a status change from %s to %s shows that a refund decision was saved (agree: %s): %s',
  (before, now, agree, done) => expect(isDecisionApplied(before, now, agree)).toBe(done),
)
