import { expect, test } from 'vitest'
import { roundToCents } from './roundToCents'

test.each([
  [9.405, 9.41],
  ['1.005', 1.01],
  ['-1.005', -1.01],
  [12.999, 13],
  ['9.40', '9.40'],
  ['--', '--'],
  [undefined, undefined],
])('rounds the amount %s to %s', (amount, rounded) => expect(roundToCents(amount)).toBe(rounded))
