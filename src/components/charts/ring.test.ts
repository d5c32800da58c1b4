import { expect, test } from 'vitest'
import { ringSegments } from './ring'

const slices = (...values: number[]) => values.map((value, at) => ({ label: String(at), value }))
const shares = (...values: number[]) => ringSegments(slices(...values)).arcs.map(({ share }) => share)

test.each([
  [
    [30, 60, 10],
    [60, 30, 10],
  ],
  [
    [10, 10, 20, 10, 20, 10, 20],
    [20, 20, 20, 10, 30],
  ],
  [[0], [0]],
  [
    [50, -5, 50],
    [50, 50, 0],
  ],
  [[], []],
])('draws the values %j as ring slices of %j per cent', (values, expected) => {
  expect(shares(...values)).toEqual(expected)
})

test('starts each slice of a ring chart where the previous slice ends', () => {
  const { arcs, rows } = ringSegments(slices(1, 2, 3, 1, 1, 2))
  expect(arcs.map(({ start }) => start)).toEqual([0, 30, 50, 70, 80])
  expect(rows.map(({ value, colour }) => [value, colour])).toEqual([
    [3, 1],
    [2, 2],
    [2, 3],
    [1, 4],
    [1, 5],
    [1, 5],
  ])
})
