import { expect, test } from 'vitest'
import { cardChangeReason, fenToYuan } from './cardAsset'

test.each([
  [1050, 10.5],
  ['1000', 10],
  [7, 0.07],
  [-1999, -19.99],
  [0, 0],
  [null, 0],
])('%j fen are %j yuan', (fen, yuan) => {
  expect(fenToYuan(fen)).toBe(yuan)
})

test('a change of a kind that is not known yet has a name, too', () => {
  expect([101, '4', 5, undefined].map((utype) => cardChangeReason({ utype }))).toEqual([
    '用于订单支付',
    '订单退款',
    '预留类型',
    '预留类型',
  ])
})
