import { expect, test } from 'vitest'
import { paymentOf, sumLines } from './orderSum'

const order = { id: '1', userId: '2', paymentPrice: 30.5 }
const textsOf = (fields: object) =>
  sumLines({ ...order, ...fields }).map(({ label, sign = '', amount }) => label + sign + (amount ?? ''))

test('fees show where there are some, deductions always, and no sign stands alone', () => {
  expect(textsOf({ packagingAmount: '0.00', orderMaterialPrice: 0, freightPrice: 0 })).toEqual([
    '商品价格：',
    '运费金额：+0',
    '优惠券抵扣金额：',
    '积分抵扣金额：',
    '平台优惠金额：',
    '支付积分：',
    '支付金额：30.5',
  ])
  const texts = textsOf({ packagingAmount: 1, orderMaterialPrice: '2.5', paymentCouponPrice: '12' })
  expect(texts).toEqual(expect.arrayContaining(['打包费：1', '加料费：2.5', '优惠券抵扣金额：-12']))
})

test.each([
  [{ paymentType: '1', paymentWay: '2' }, '微信(在线支付)'],
  [{ paymentType: 2, paymentWay: '1' }, '支付宝()'],
  [{ paymentWay: 2 }, '(在线支付)'],
  [{ paymentType: '3', paymentWay: 2 }, ''],
])('how an order was paid: %o', (fields, text) => expect(paymentOf({ ...order, ...fields })).toBe(text))
