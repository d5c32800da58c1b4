/*
 * Checks which sales prices draw a warning against the purchase cost: 29.9 is below 2304, an equal
 * price passes, and a missing cost warns of nothing.
 */
import { expect, test } from 'vitest'
import { consignedPriceDoubts } from './consignedGoods'

test.each([
  ['2304', ['2500', '29.9'], ['销售价29.9元低于代销价2304元']],
  [20, ['20', 29.9], []],
  [null, ['29.9'], []],
])(
  'for resold goods with a cost of %s and sales prices of %j, returns the warnings: %j',
  (cost, prices, doubts) =>
    expect(
      consignedPriceDoubts(
        prices.map((salesPrice) => ({ skuId: '1', salesPrice })),
        cost,
      ),
    ).toEqual(doubts),
)
