import { expect, test } from 'vitest'
import { toFilterQuery, userTypeOfCategory, toStartAndEndTimes } from './customerFilter'
import type { CustomerFilter } from './customerFilter'

const newYear = new Date(2027, 0, 3, 9, 30).getTime()
const [startBirthDay, endBirthday] = toStartAndEndTimes('1990-01-01', '1990-12-31')

test.each<[string, CustomerFilter, object]>([
  ['nothing that is empty', { sex: undefined, startFee: '', userLevelId: '' }, {}],
  ['a zero', { startFee: '0', endFee: '99.5' }, { startFee: '0', endFee: '99.5' }],
  [
    'what the sheet shows as well',
    { $userLevelId: '金卡会员', userLevelId: '7' },
    { $userLevelId: '金卡会员', userLevelId: '7' },
  ],
  [
    'birthdays of today, whatever days were chosen before',
    { $startBirthDay: 1, startBirthDay, endBirthday },
    { $startBirthDay: 1, startBirthDay: '2027-01-03 00:00:00', endBirthday: '2027-01-03 23:59:59' },
  ],
  [
    'birthdays of the chosen days',
    { $startBirthDay: 2, startBirthDay, endBirthday },
    { $startBirthDay: 2, startBirthDay: '1990-01-01 00:00:00', endBirthday: '1990-12-31 23:59:59' },
  ],
  ['no days before they are chosen', { $startBirthDay: 2 }, { $startBirthDay: 2 }],
  [
    'the purchases of today',
    { $OrderTime: 1 },
    { $OrderTime: 1, startOrderTime: '2027-01-03 00:00:00', endOrderTime: '2027-01-03 23:59:59' },
  ],
  [
    'the purchases since the same day of last week',
    { $OrderTime: 2 },
    { $OrderTime: 2, startOrderTime: '2026-12-27 00:00:00', endOrderTime: '2027-01-03 23:59:59' },
  ],
  [
    'the cards that have ended within thirty days',
    { $cardValidateTime: 3 },
    {
      $cardValidateTime: 3,
      cardValidateStartTime: '2026-12-04 00:00:00',
      cardValidateEndTime: '2027-01-03 23:59:59',
    },
  ],
])('the back end is asked for %s', (_, filter, query) => {
  expect(toFilterQuery(filter, newYear)).toEqual(query)
})

test('only the first category has another number in the searchable list', () => {
  const numbers = [1, '1', '2', 10].map((value) => userTypeOfCategory({ name: '', value }))
  expect(numbers).toEqual([4, 4, '2', 10])
})
