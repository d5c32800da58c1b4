import { expect, test } from 'vitest'
import { sumFiguresOverAllShops } from './sumFiguresOverAllShops'

test('adds up the key figures of several shops and recalculates the average amount per customer', () => {
  const shops = [
    [
      { type: 2 as const, payOrderAmount: 100.1, dealUserCount: 1, customerPrice: 100.1, visitor: 3 },
      { type: 1 as const, orderCount: 4 },
    ],
    [{ type: 2 as const, payOrderAmount: 50.2, dealUserCount: 2, customerPrice: 25.1 }],
    null,
  ]
  expect(sumFiguresOverAllShops(shops)).toMatchObject([
    { type: 1, orderCount: 4, customerPrice: 0 },
    { type: 2, payOrderAmount: 150.3, dealUserCount: 3, customerPrice: 50.1, visitor: 3 },
  ])
})
