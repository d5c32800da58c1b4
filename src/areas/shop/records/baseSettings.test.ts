/*
 * Covers three steps in the life of a shop's settings: showing the category path, converting the
 * form to the stored format, and merging edits by two people. The weekday entries below are shared
 * by the conversion and merge tests.
 */
import { expect, test } from 'vitest'
import { mergeChanges } from '@/common/merge'
import { categoryPathText, settingRules, toBaseSettingsPayload } from './baseSettings'
import type { BaseSettings } from './baseSettings'

const tree = [
  { id: '1', name: '美食', children: [{ id: '11', name: '小吃', children: [{ id: '111', name: '面馆' }] }] },
  { id: '2', name: '超市' },
]

// The path is followed from the top level and stops at the first unknown id: with 1, 9, 111 only
// "美食" is found, and 111 is never looked up. `['11']` fails at once, since 11 isn't a top-level
// category, so `majorId` is shown.
test.each([
  [{ majorId: '2', major: ['2'] }, '超市'],
  [{ majorId: '111', major: ['1', '11', '111'] }, '美食/小吃/面馆'],
  [{ majorId: '9', major: ['1', '9', '111'] }, '美食'],
  [{ majorId: '11', major: ['11'] }, '11'],
  [{ majorId: '2', major: null }, '2'],
  [{}, ''],
])('shows the business category of a shop with %j as "%s"', (settings, name) =>
  expect(categoryPathText(tree, settings)).toBe(name),
)

const monday = { saleDate: 1, businessTime: '08:00-22:00', isChoose: 0 }
const tuesday = { saleDate: 2, businessTime: '', isChoose: 1 }

// `toMatchObject` ignores fields that aren't listed, but arrays must have the same length. So
// `[monday]` also proves that Tuesday, which has no periods, was dropped, while Monday stays
// although it is closed.
test.each<[BaseSettings & { tableCount?: number }, object]>([
  [{}, { status: '0', businessTime: '0', openTimes: [], images: [], major: [] }],
  // Opening hours are kept while the shop is always open, so that they can be used again later.
  [
    { businessTime: true, openTimes: [tuesday, monday] },
    { businessTime: '1', openTimes: [monday] },
  ],
  [
    { status: 1, tableCount: 24 },
    { status: '1', tableCount: 24 },
  ],
  [{ majorId: '2' }, { major: ['2'] }],
  [{ majorId: '11', major: ['1', '11'] }, { major: ['1', '11'] }],
])('converts the shop settings %j to the stored settings %j', (settings, stored) =>
  expect(toBaseSettingsPayload(settings)).toMatchObject(stored),
)

test('merges the changes of two colleagues to the opening hours of the same days', () => {
  const read = { openTimes: [monday] }
  const made = { openTimes: [{ ...monday, isChoose: 1 }, tuesday] }
  const now = {
    openTimes: [
      { ...monday, businessTime: '09:00-18:00' },
      { ...tuesday, businessTime: '10:00-12:00' },
    ],
  }
  // For Monday, one person changed `isChoose` and the other the times, and both changes survive.
  // Tuesday is new on both sides, and the filled-in times win over the empty text.
  expect(mergeChanges(read, made, now, settingRules).openTimes).toEqual([
    { saleDate: 1, businessTime: '09:00-18:00', isChoose: 1 },
    { saleDate: 2, businessTime: '10:00-12:00', isChoose: 1 },
  ])
})
