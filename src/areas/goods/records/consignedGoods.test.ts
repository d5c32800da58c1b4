import { expect, test } from 'vitest'
import { consignedPriceDoubt } from './consignedGoods'

test.each([
  ['2304', ['2500', '29.9'], '销售价29.9元低于代销价2304元'],
  [20, ['20', 29.9], false],
  [null, ['29.9'], false],
])(
  'for resold goods with a cost of %s and sales prices of %j, returns the warning: %s',
  (cost, prices, doubt) =>
    expect(
      consignedPriceDoubt(
        prices.map((salesPrice) => ({ skuId: '1', salesPrice })),
        cost,
      ),
    ).toBe(doubt),
)
