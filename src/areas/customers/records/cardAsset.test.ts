/*
 * Checks that fen given as numbers, text or null become yuan numbers, and that an unlisted or
 * missing change code gives the fallback text.
 */
import { expect, test } from 'vitest'
import { cardChangeReason, fenToYuan } from './cardAsset'

test.each([
  [1050, 10.5],
  ['1000', 10],
  [7, 0.07],
  [-1999, -19.99],
  [0, 0],
  [null, 0],
])('converts %j fen to %j yuan', (fen, yuan) => {
  expect(fenToYuan(fen)).toBe(yuan)
})

test("returns the reason for a change of a card's balance", () => {
  expect([101, '4', 5, undefined].map((utype) => cardChangeReason({ utype }))).toEqual([
    '用于订单支付',
    '订单退款',
    '预留类型',
    '预留类型',
  ])
})
