/*
 * Checks how customer input is split into pictures or text, and how an order is summed up in one
 * line for confirmation questions.
 */
import { expect, test } from 'vitest'
import { describeOrder, parseSpecInput } from './orderInfo'
import type { OrderInfo } from './orderInfo'

test.each([
  [{ valueType: 1, value: '/a.png' }, ['/a.png'], ''],
  [{ valueType: '3', value: ['/a.png', '', '/b.png'] }, ['/a.png', '/b.png'], ''],
  [{ valueType: 2, value: '生日快乐' }, [], '生日快乐'],
  [{ value: null }, [], ''],
])('reads the pictures or the text that a customer has sent with an order: %o', (spec, pictures, text) =>
  expect(parseSpecInput({ name: '贺卡', ...spec })).toEqual({ pictures, text }),
)

// The default price 0 is still displayed, whereas the last row overrides it with null and the
// amount is left out. That row has no names either, so the generic word for a customer remains.
test.each([
  [{ deliveryWay: '1', userName: '小鱼儿', orderLogistics: { userName: '宋雅琴' } }, '宋雅琴，￥0'],
  [{ deliveryWay: 2, userName: '小鱼儿', orderLogistics: { userName: '宋雅琴' } }, '小鱼儿，￥0'],
  [{ userInfo: { nickName: '小鱼儿' }, listOrderItem: [{ spuName: '麒麟西瓜' }] }, '小鱼儿，“麒麟西瓜”，￥0'],
  [{ paymentPrice: null }, '客户'],
])('describes an order by its recipient or buyer, goods and price: %o', (order, asked) =>
  expect(describeOrder({ paymentPrice: 0, ...order } as OrderInfo)).toBe(asked),
)
