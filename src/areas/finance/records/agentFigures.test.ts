/*
 * Checks how agent levels, growth and order counts are derived from records whose codes and
 * amounts may be numbers or texts. One level lookup accepts both spellings and falls back to the
 * code itself, while the other needs an exact match and falls back to a fixed name.
 */
import { expect, test } from 'vitest'
import {
  levelProgressPercent,
  countUncancelledOrders,
  agentLevelNameOrDefault,
  resolveLevel,
} from './agentFigures'

test('returns the name of a level, and whether the level belongs to ordinary members', () => {
  const levels = {
    agent: [
      { type: 2, name: '合伙人' },
      { type: '12', name: '区域代理' },
    ],
    member: [
      { type: 1, name: '会员' },
      { type: '2', name: '推广员' },
    ],
  }
  // Type 2 is in both lists: the agent name wins, but isMember is still true. Type 77 is in
  // neither, so its code becomes the name.
  const standings = {
    1: ['会员', true],
    2: ['合伙人', true],
    12: ['区域代理', false],
    77: ['77', false],
  }
  for (const [level, [levelName, isMember]] of Object.entries(standings)) {
    expect(resolveLevel(level, levels)).toEqual({ levelName, isMember })
    expect(resolveLevel(Number(level), levels)).toEqual({ levelName, isMember })
  }
  // The list does hold an entry of type 0, but a level that converts to 0 returns before any
  // lookup.
  for (const none of [0, '0', '', null, undefined])
    expect(resolveLevel(none, { member: [{ type: 0, name: '游客' }] })).toEqual({
      levelName: '',
      isMember: false,
    })
  expect(resolveLevel(12, { agent: null })).toEqual({ levelName: '12', isMember: false })
})

test("returns the name of an agent's level, or a default name for an unknown level", () => {
  const agents = [{ type: 3, name: '合伙人' }]
  const names = [3, '3', 4, 0, '', null].map((level) => agentLevelNameOrDefault(level, agents))
  expect(names).toEqual(['合伙人', '普通代理', '普通代理', '', '', ''])
  expect(agentLevelNameOrDefault(3, undefined)).toBe('普通代理')
})

test("calculates an agent's progress to the next level in whole percent, and counts uncancelled orders", () => {
  // Both values are cut to integers first, so '499.9' of '500' is 499 / 500, or 99. For 29 of 100,
  // floating point gives just under 29, which truncates to 28.
  const cases = [
    [120, 500, 24],
    ['499.9', '500', 99],
    [29, 100, 28],
    [300, 0, 100],
    [undefined, undefined, 100],
  ] as const
  for (const [current, nextLevelGrowth, percent] of cases)
    expect(levelProgressPercent({ current, nextLevelGrowth })).toBe(percent)
  expect([countUncancelledOrders({ created: '5', cancel: 2 }), countUncancelledOrders(null)]).toEqual([3, 0])
})
