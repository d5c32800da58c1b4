/*
 * Checks that level names are found by strict equality, whereas the check for having a level
 * treats 0, '0' and empty values alike.
 */
import { expect, test } from 'vitest'
import { hasLevel, ownLevelName } from './agentLevel'

test('a level is named by its number, not by a text that looks like it', () => {
  const levels = [{ type: 3, name: '合伙人' }]
  expect([ownLevelName(3, levels), ownLevelName('3', levels), ownLevelName(3, undefined)]).toEqual([
    '合伙人',
    '普通代理',
    '普通代理',
  ])
  expect([0, '0', '', null, undefined, 3].map(hasLevel)).toEqual([false, false, false, false, false, true])
})
