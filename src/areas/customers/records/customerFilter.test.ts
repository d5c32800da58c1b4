/*
 * Checks how the selections of the filter sheet become query parameters. Each case passes a filter
 * and a fixed current time to `toFilterQuery`, which fills in date ranges from the "$" fields and
 * drops empty fields. The last test covers the separate mapping of category codes.
 */
import { expect, test } from 'vitest'
import { toFilterQuery, userTypeOfCategory, toStartAndEndTimes } from './customerFilter'
import type { CustomerFilter } from './customerFilter'

/**
 * Months count from 0, so this is 3 January 2027, 09:30 local time. Going back 7 days gives 27
 * December 2026 and 30 days gives 4 December, so both periods cross the turn of the year.
 */
const newYear = new Date(2027, 0, 3, 9, 30).getTime()
const [startBirthDay, endBirthday] = toStartAndEndTimes('1990-01-01', '1990-12-31')

test.each<[string, CustomerFilter, object]>([
  ['no empty fields', { sex: undefined, startFee: '', userLevelId: '' }, {}],
  ['an amount of 0', { startFee: '0', endFee: '99.5' }, { startFee: '0', endFee: '99.5' }],
  [
    'the id and the name of the level',
    { $userLevelId: '金卡会员', userLevelId: '7' },
    { $userLevelId: '金卡会员', userLevelId: '7' },
  ],
  [
    "today's birthdays instead of the selected dates",
    { $startBirthDay: 1, startBirthDay, endBirthday },
    { $startBirthDay: 1, startBirthDay: '2027-01-03 00:00:00', endBirthday: '2027-01-03 23:59:59' },
  ],
  [
    'birthdays between the selected dates',
    { $startBirthDay: 2, startBirthDay, endBirthday },
    { $startBirthDay: 2, startBirthDay: '1990-01-01 00:00:00', endBirthday: '1990-12-31 23:59:59' },
  ],
  ['no birthdays until dates are selected', { $startBirthDay: 2 }, { $startBirthDay: 2 }],
  [
    'purchases of today',
    { $OrderTime: 1 },
    { $OrderTime: 1, startOrderTime: '2027-01-03 00:00:00', endOrderTime: '2027-01-03 23:59:59' },
  ],
  [
    'purchases of the last 7 days',
    { $OrderTime: 2 },
    { $OrderTime: 2, startOrderTime: '2026-12-27 00:00:00', endOrderTime: '2027-01-03 23:59:59' },
  ],
  [
    'cards that expired in the last 30 days',
    { $cardValidateTime: 3 },
    {
      $cardValidateTime: 3,
      cardValidateStartTime: '2026-12-04 00:00:00',
      cardValidateEndTime: '2027-01-03 23:59:59',
    },
  ],
])('sends the customer filter as query parameters: %s', (_, filter, query) => {
  expect(toFilterQuery(filter, newYear)).toEqual(query)
})

test("sends the code 4 instead of the tab's code 1 when searching for customers with purchases", () => {
  // The code matches as a number or as text and becomes the number 4, while other codes keep their
  // type.
  const numbers = [1, '1', '2', 10].map((value) => userTypeOfCategory({ name: '', value }))
  expect(numbers).toEqual([4, 4, '2', 10])
})
