import { expect, test } from 'vitest'
import { distributeToColumns } from './useMasonryColumns'

/** Functions for test cards. A card is written as a letter and its height, e.g. "a3". */
const cards = { keyOf: (card: string) => card[0], heightOf: (card: string) => Number(card.slice(1)) }
const deal = (rows: string, ...before: string[]) =>
  distributeToColumns(
    rows.split(' '),
    before.map((column) => column.split(' ').filter(Boolean)),
    cards,
  ).map((column) => column.join(' '))

test.each([
  ['a card comes to the lower column', 'a3 b1 c1 d2 e1', [], ['a3 e1', 'b1 c1 d2']],
  ['where both are as high, to the one with fewer cards', 'a2 b1 c1 d1', [], ['a2 d1', 'b1 c1']],
  ['else to the left one', 'a1 b1 c1', [], ['a1 c1', 'b1']],
  [
    'a new one above them moves none that are there',
    'n1 a3 b1 c1 d2',
    ['a3', 'b1 c1 d2'],
    ['n1 a3', 'b1 c1 d2'],
  ],
  ['nor does one that is gone, or has changed', 'b1 c4 d2', ['a3', 'b1 c1 d2'], ['', 'b1 c4 d2']],
])('%s', (_, rows, before, columns) => {
  expect(deal(rows, ...before)).toEqual(columns)
})
