/*
 * Checks that stored targets reach the right type, by code or else by position.
 */
import { expect, test } from 'vitest'
import { targetsByType } from './boardTargets'

const of = (objectiveType: string | number, targetValue: number) => ({ objectiveType, targetValue })

// Object.values lists integer-like keys in ascending order, so the expected arrays run from type 1
// to 4 whatever the stored order.
test.each([
  ['no targets', [], ['', '', '', '']],
  ['only one target', [of('3', 5000)], ['', '', 5000, '']],
  ['different order, types as numbers', [of(4, 10), of(1, 200000)], [200000, '', '', 10]],
  ['types missing', [{ targetValue: 1 }, { targetValue: 2 }], [1, 2, '', '']],
])('assigns the stored targets to their types: %s', (_, told, targets) =>
  expect(Object.values(targetsByType(told as Parameters<typeof targetsByType>[0]))).toEqual(targets),
)
