/*
 * Checks how opening hours are read from text, shown, written back, completed to a week and
 * validated.
 */
import { expect, test } from 'vitest'
import { periodText, parsePeriods, periodsError, serializePeriods, toFullWeek } from './openingHours'

const noon = { start: '11:00', end: '14:00' }

// An end equal to the start counts as the next day, so "08:00-08:00" is shown with "次日". Rows with
// undefined periods check only the labels and the stored text.
test.each([
  ['', [], []],
  ['11:00-14:00', [noon], ['11:00-14:00']],
  ['11:00-14:00,18:00-02:00', [noon, { start: '18:00', end: '02:00' }], ['11:00-14:00', '18:00-次日02:00']],
  // Opening hours that were stored by other apps have no leading zeros.
  ['9:00-17:30,18:0-0:0', undefined, ['9:00-17:30', '18:0-次日0:0']],
  ['08:00-08:00', undefined, ['08:00-次日08:00']],
])('reads, shows and stores the opening hours "%s"', (businessTime, periods, labels) => {
  const read = parsePeriods({ businessTime })
  if (periods) expect(read).toEqual(periods)
  expect(read.map(periodText)).toEqual(labels)
  // Times must come back exactly as stored: "9:00" isn't padded to "09:00".
  expect(serializePeriods(read)).toBe(businessTime)
})

test('adds missing weekdays to the opening hours, as open days without times', () => {
  const stored = [
    { saleDate: 7, businessTime: '10:00-16:00', isChoose: 0, note: 'brunch' },
    { saleDate: 2, businessTime: '08:00-22:00', isChoose: '1' },
  ]
  // The stored days are out of order, Sunday before Tuesday, but the result runs from Monday to
  // Sunday.
  const [monday, tuesday, ...others] = toFullWeek(stored)
  expect(monday).toEqual({ saleDate: 1, businessTime: '', isChoose: 1 })
  expect(tuesday).toEqual({ saleDate: 2, businessTime: '08:00-22:00', isChoose: 1 })
  // Sunday keeps `note`, a field unknown to `OpenDay`, so saving doesn't lose it.
  expect(others.at(-1)).toEqual(stored[0])
  expect(toFullWeek(null)).toHaveLength(7)
})

// Each row has at most one mistake. One period without an end is enough to refuse the whole draft.
test.each([
  [[], [noon], '请选择日期'],
  [[1], [noon, { start: '18:00', end: '' }], '请设置时间段'],
  [[1], [noon], undefined],
])('validates opening hours for the days %j with the periods %j: error %s', (days, periods, refusal) => {
  expect(periodsError({ days, periods })).toBe(refusal)
})
