import { expect, test } from 'vitest'
import { calendarDayLabels, adjacentMonth } from './months'

test.each([
  ['202606', 0, '30'],
  ['202611', 6, '30'],
  ['202602', 6, '28'],
  ['202802', 1, '29'],
  ['202612', 1, '31'],
])('the calendar of %s begins with %i empty cells and ends on day %s', (month, blanks, last) => {
  const cells = calendarDayLabels(month)
  expect(cells.filter((cell) => !cell)).toHaveLength(blanks)
  expect([cells[blanks], cells.at(-1)]).toEqual(['01', last])
})

test('finds the month before January and the month after December', () => {
  expect([adjacentMonth('202601', -1), adjacentMonth('202612', 1)]).toEqual(['202512', '202701'])
  expect([adjacentMonth('202603', 1), adjacentMonth('202603', -1)]).toEqual(['202604', '202602'])
})
