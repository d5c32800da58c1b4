import { expect, test } from 'vitest'
import { timeDaysAgo } from '../../framework/values.ts'
import {
  requestAsTestShopOwner,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  testShop,
  store,
  orderFieldsWithTestCoupon,
} from '../../setUpBackEndBeforeEachTest.ts'

setUpBackEndBeforeEachTest()

test.each([
  ['a random amount', { type: 1, reduceAmountFlag: 2, reduceAmountDown: 3, reduceAmountUp: 9 }, [103, 109]],
  ['one piece', { type: 3 }, [56, 56]],
  [
    'nothing before its first day',
    { reduceAmount: 9, expireType: 2, validBeginTime: '2098-01-01 00:00:00' },
    [112, 112],
  ],
])('a coupon takes %s off the cart, and the same off the order', async (_, worth, [least, most]) => {
  const { coupon, customer, milk } = testShop
  const { id: couponId } = store.coupons.add({
    ...store.coupons.get(coupon.couponId),
    ...{ reduceAmount: 0, spuIds: [milk.id], ...worth },
  })
  const { id } = store.couponUsers.add({ ...coupon, couponId })
  const skuItems = [{ spuId: milk.id, skuId: milk.skus[0]!.id, num: 2 }]
  const cart = { userId: customer.id, skuItems, userShopCouponId: [id] }
  const { payAmount } = await requestAsTestShopOwner('POST', '/mall/orderinfo/computePrice', cart)
  expect(payAmount).toBeGreaterThanOrEqual(least!)
  expect(payAmount).toBeLessThanOrEqual(most!)
  expect((await placeTestOrder(2, { userShopCouponId: [id] })).paymentPrice).toBe(payAmount)
})

test('a coupon that expires overnight pays for nothing the next day', async () => {
  const { coupon, customer, milk } = testShop
  const cart = { userId: customer.id, skuItems: [{ spuId: milk.id, skuId: milk.skus[0]!.id, num: 1 }] }
  const offered = async () => {
    const asked = { userId: customer.id, spus: [{ spuId: milk.id }], size: 99 }
    const { records } = await requestAsTestShopOwner('POST', '/mall/coupon/new/beforeorder/list', asked)
    return records.some((one: { couponUser: { id: string } }) => one.couponUser.id === coupon.id)
  }
  const due = async () =>
    (
      await requestAsTestShopOwner('POST', '/mall/orderinfo/computePrice', {
        ...cart,
        ...orderFieldsWithTestCoupon(),
      })
    ).payAmount
  expect([await offered(), await due()]).toEqual([true, 51])
  coupon.expireTime = timeDaysAgo(1, 0.9)
  expect([await offered(), await due()]).toEqual([false, 56])
})

/** Creates a promotion for milk (56 yuan) and eggs (45.80 yuan). `fields` replace its default settings. */
async function createPromotion(fields: object) {
  const { owner, milk } = testShop
  const eggs = store.goods.rows.find(({ name }) => name.startsWith('可生食鸡蛋'))!
  // Removes the promotions of the sample data, because they would also change the prices.
  store.promotions.rows.length = 0
  await requestAsTestShopOwner('POST', '/mall/marketActivity', {
    ...{ type: 1, name: '满减', beginTime: '2020-01-01 00:00:00', endTime: '2099-01-01 00:00:00' },
    ...{ condition: 1, costType: 1, rules: [{ condition: '100', value: '10' }] },
    ...{ spuType: 1, spuIds: [milk.id, eggs.id], shopIds: [owner.shopId], area: [], adaptUser: 1 },
    useRule: { danping: false, coupon: false },
    ...fields,
  })
  const piece = (one: typeof milk, quantity: number) => ({ spuId: one.id, skuId: one.skus[0]!.id, quantity })
  return (milks: number, boxes = 0) =>
    [piece(milk, milks), piece(eggs, boxes)].filter(({ quantity }) => quantity)
}

const tiers = [
  { condition: '2', value: '9' },
  { condition: '4', value: '7.5' },
]

test.each<[what: string, fields: object, milks: number, boxes: number, off: number]>([
  ['not reached', {}, 1, 0, 0],
  ['reached together', {}, 1, 1, 10],
  ['reached twice', {}, 4, 0, 20],
  ['reached twice, but not repeated', { costType: 2 }, 4, 0, 10],
  ['for some pieces', { type: 2, condition: 2, costType: 2, rules: tiers }, 2, 0, 11.2],
  ['for more pieces', { type: 2, condition: 2, costType: 2, rules: tiers }, 4, 0, 56],
  ['for the second piece', { type: 3 }, 3, 1, 28],
  ['for the second piece of each', { type: 4 }, 2, 2, 56 + 45.8],
  ['in this district', { area: [['320000', '320500', '320508']] }, 2, 0, 10],
  ['in another district', { area: [['320000', '320500', '320506']] }, 2, 0, 0],
  ['not begun', { beginTime: '2098-01-01 00:00:00' }, 2, 0, 0],
])('a promotion that is %s', async (_, fields, milks, boxes, off) => {
  const skus = (await createPromotion(fields))(milks, boxes)
  const { listOrderItem, paymentPrice } = await placeTestOrder(0, { skus })
  expect(paymentPrice).toBeCloseTo(56 * milks + 45.8 * boxes - off, 5)
  const paid = listOrderItem.reduce(
    (sum: number, item: { paymentPrice: number }) => sum + item.paymentPrice,
    0,
  )
  expect(paid).toBeCloseTo(paymentPrice, 5)
})

test('promotions meet on the same goods, and coupons join them, only where they may', async () => {
  const skus = (await createPromotion({ type: 3, useRule: { danping: false, coupon: true } }))(2, 1)
  const [half] = store.promotions.rows
  const full = store.promotions.add({ ...half, type: 1 })
  const { paymentPrice } = await placeTestOrder(0, { skus, ...orderFieldsWithTestCoupon() })
  expect(paymentPrice).toBeCloseTo(56 + 28 + 45.8 - 5, 5)
  testShop.coupon.status = 0
  for (const one of [half!, full]) one.useRule = { danping: true, coupon: false }
  expect((await placeTestOrder(0, { skus, ...orderFieldsWithTestCoupon() })).paymentPrice).toBeCloseTo(
    56 + 28 + 45.8 - 10,
    5,
  )
  expect(testShop.coupon.status).toBe(0)
})

test('group buying can be closed once its goods cost less', async () => {
  const { milk, owner } = testShop
  const groupon = await requestAsTestShopOwner('POST', '/mall/grouponinfo', {
    ...{ shopId: owner.shopId, spuId: milk.id, skuId: milk.skus[0]!.id, grouponPrice: '50', grouponNum: 3 },
    ...{ enable: 1, validBeginTime: '2020-01-01 00:00:00', validEndTime: '2099-01-01 00:00:00' },
  })
  milk.skus[0]!.salesPrice = '48'
  await requestAsTestShopOwner('PUT', '/mall/grouponinfo', { ...groupon, enable: 0 })
  await expect(requestAsTestShopOwner('PUT', '/mall/grouponinfo', { ...groupon, enable: 1 })).rejects.toThrow(
    '不能高于',
  )
})
