/*
 * Checks the lines that explain an order's price and the text for its payment method. `textsOf`
 * merges fields into a base order that costs 30.5 and joins label, sign and amount of each line.
 */
import { expect, test } from 'vitest'
import { paymentMethodText, orderPriceLines } from './orderSum'

const order = { id: '1', userId: '2', paymentPrice: 30.5 }
const textsOf = (fields: object) =>
  orderPriceLines({ ...order, ...fields }).map(
    ({ label, sign = '', amount }) => label + sign + (amount ?? ''),
  )

test('lists the price details of an order only if its price differs from the price of the goods', () => {
  const nothing = { packagingAmount: '0.00', freightPrice: 0, paymentCouponPrice: null }
  // 30.5 minus "30.50" is 0, and zero or null amounts are filtered out, so no line is left to
  // explain.
  expect(textsOf({ salesPrice: '30.50', ...nothing })).toEqual([])
  // The customer has paid a part of the price with points, so the lower amount isn't listed as a price change by the shop.
  expect(textsOf({ salesPrice: 50, paymentPoints: 195 })).toEqual([
    '商品价格：50',
    '支付积分：195',
    '支付金额：30.5',
  ])
  // The listed price is 50 + 1 = 51, and 30.5 - 51 gives the change of -20.5.
  expect(textsOf({ salesPrice: 50, packagingAmount: 1 })).toEqual([
    '商品价格：50',
    '打包费：1',
    '优惠或改价：-20.5',
    '支付金额：30.5',
  ])
  // 39 + 1 + 2.5 - 12 is exactly 30.5, so there is no line for a price change.
  expect(
    textsOf({ salesPrice: 39, packagingAmount: 1, freightPrice: '2.5', paymentCouponPrice: '12' }),
  ).toEqual(['商品价格：39', '打包费：1', '运费金额：+2.5', '优惠券抵扣金额：-12', '支付金额：30.5'])
})

test.each([
  [{ paymentType: '1', paymentWay: '2' }, '微信(在线支付)'],
  [{ paymentType: 2, paymentWay: '1' }, '支付宝'],
  [{ paymentWay: 2 }, '(在线支付)'],
  [{ paymentType: '3', paymentWay: 2 }, ''],
])('shows how an order was paid: %o', (fields, text) =>
  expect(paymentMethodText({ ...order, ...fields })).toBe(text),
)
