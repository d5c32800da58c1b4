import { expect, test } from 'vitest'
import { hasUsesLeft } from './entitlement'

const held = { id: '1', userId: '2', spuId: '3' }

test.each([
  [{ allCount: 5, count: 4 }, true],
  [{ allCount: '10', count: '9', statsu: '1' }, true],
  [{ allCount: 5, count: null }, true],
  [{ allCount: 5, count: 5 }, false],
  [{ allCount: -1, count: 25 }, true],
  [{ allCount: 0, count: 0 }, false],
  [{ allCount: 0, count: -1 }, false],
  [{ allCount: -1, count: 0, statsu: 3 }, false],
  [{ allCount: 5, count: 0, statsu: '3' }, false],
  [{}, false],
])("checks whether a service on a customer's card has uses left: %j → %s", (fields, has) => {
  expect(hasUsesLeft({ ...held, ...fields })).toBe(has)
})
