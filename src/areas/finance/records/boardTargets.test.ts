import { expect, test } from 'vitest'
import { targetsByType } from './boardTargets'

const of = (objectiveType: string | number, targetValue: number) => ({ objectiveType, targetValue })

test.each([
  ['none', [], ['', '', '', '']],
  ['the only one that is set', [of('3', 5000)], ['', '', 5000, '']],
  ['in another order, with types as numbers', [of(4, 10), of(1, 200000)], [200000, '', '', 10]],
  ['without types', [{ targetValue: 1 }, { targetValue: 2 }], [1, 2, '', '']],
])('%s', (_, told, targets) =>
  expect(Object.values(targetsByType(told as Parameters<typeof targetsByType>[0]))).toEqual(targets),
)
