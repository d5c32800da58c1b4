/*
 * Runs `parseList` on arrays, both text formats and values without a list.
 */
import { expect, test } from 'vitest'
import { parseList } from './parseList'

// The 19-digit id exceeds JavaScript's safe integers, so it is expected as a string.
test.each([
  [['/a.png', ''], ['/a.png']],
  ['/a.png,/b.png', ['/a.png', '/b.png']],
  ['[{"id":1465120394857263104,"name":"电容, 35µF"}]', [{ id: '1465120394857263104', name: '电容, 35µF' }]],
  ['', []],
  [null, []],
  [{}, []],
])('parses the list %j from the back end for work orders: %j', (said, entries) => {
  expect(parseList(said as string)).toEqual(entries)
})
