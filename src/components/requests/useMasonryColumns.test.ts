import { expect, test } from 'vitest'
import { distributeToTwoColumns } from './useMasonryColumns'

/** Functions for test cards. A card is written as a letter and its height, e.g. "a3". */
const cards = { keyOf: (card: string) => card[0], heightOf: (card: string) => Number(card.slice(1)) }
const deal = (rows: string, ...before: string[]) =>
  distributeToTwoColumns(
    rows.split(' '),
    before.map((column) => column.split(' ').filter(Boolean)),
    cards,
  ).map((column) => column.join(' '))

test.each([
  ['puts a card into the shorter column', 'a3 b1 c1 d2 e1', [], ['a3 e1', 'b1 c1 d2']],
  [
    'puts a card into the column with fewer cards if both are equally high',
    'a2 b1 c1 d1',
    [],
    ['a2 d1', 'b1 c1'],
  ],
  ['puts a card into the left column if both are equal', 'a1 b1 c1', [], ['a1 c1', 'b1']],
  [
    'leaves cards in their column when a new one is added above them',
    'n1 a3 b1 c1 d2',
    ['a3', 'b1 c1 d2'],
    ['n1 a3', 'b1 c1 d2'],
  ],
  [
    'leaves cards in their column when another one is removed or gets higher',
    'b1 c4 d2',
    ['a3', 'b1 c1 d2'],
    ['', 'b1 c4 d2'],
  ],
])('the two-column layout %s', (_, rows, before, columns) => {
  expect(deal(rows, ...before)).toEqual(columns)
})
