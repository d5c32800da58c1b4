/*
 * Checks the payloads that are sent for goods and orders. The extension is parsed back before it's
 * compared, so the order of its keys doesn't matter, but a missing key does.
 */
import { expect, test } from 'vitest'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { goodsCardPayload, orderCardPayload } from './cardPayloads'

/**
 * Too long for an exact JavaScript number, so the id has to stay a text all the way into the JSON.
 */
const id = '1722222222222222223'

// The long description has 17 × 1000 = 17000 characters, far above the limit of 2500, and is
// dropped as a whole. A price of 0 is kept, while a price of null leaves no key.
test.each<[string, Partial<GoodsSpu>, object, string]>([
  [
    'the first picture and the lowest price',
    { name: '草莓', picUrls: ['a.png', 'b.png'], priceDown: 9, priceUp: '12.50', description: '<p>甜</p>' },
    { title: '草莓', imageUrl: 'a.png', price: 9, goods_id: id },
    '<p>甜</p>',
  ],
  [
    'empty values for missing fields',
    { picUrls: null, priceDown: null, description: null },
    { title: '', goods_id: id },
    '',
  ],
  [
    'no description if the text is too long',
    { name: '草莓', description: '<img src="a.png">'.repeat(1000) },
    { title: '草莓', goods_id: id },
    '',
  ],
  ['no picture', { name: '草莓', picUrls: [], priceDown: 0 }, { title: '草莓', price: 0, goods_id: id }, ''],
])('creates a goods card with %s', (_, goods, extension, description) => {
  const payload = goodsCardPayload({ id, ...goods } as GoodsSpu)
  expect(payload).toMatchObject({ data: 'goods', description })
  expect(JSON.parse(payload.extension)).toEqual(extension)
})

test('creates an order card even if the order has missing fields', () => {
  const cardOf = (order: Partial<OrderInfo>) =>
    JSON.parse(orderCardPayload({ id, ...order } as OrderInfo).extension) as object
  // A null list of items must become an empty list, because the payload is built by mapping over
  // it.
  expect(cardOf({ listOrderItem: null })).toEqual({ orderId: id, orderNo: '', orderTime: '', goods: [] })
  const item = { id: '1', spuName: '草莓', picUrl: null, specInfo: null, salesPrice: '9.90', quantity: 2 }
  // Null texts of an item become empty, and the quantity stays a number.
  expect(cardOf({ orderNo: 'N1', createTime: '2026-12-25 09:05:00', listOrderItem: [item] })).toEqual({
    orderId: id,
    orderNo: 'N1',
    orderTime: '2026-12-25 09:05:00',
    goods: [{ picUrl: '', title: '草莓', spec: '', price: '9.90', quantity: 2 }],
  })
})
