/*
 * Checks through the endpoints how coupons, promotions and activity prices affect what a customer
 * pays. The tests prepare coupons, promotions and goods by writing to the shared `store` and
 * `testShop`, then compare the price calculated for the cart or the placed order with a sum worked
 * out by hand. Most sums rest on milk at 56 yuan, eggs at 45.80 yuan and a test coupon worth 5
 * yuan.
 */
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

// The last column is the range of the expected price for two milks, which cost 112 yuan without a
// coupon. A random 3 to 9 yuan off gives 103 to 109, the voucher takes off one milk and leaves 56,
// and a coupon that isn't valid yet changes nothing.
test.each([
  ['random amount off', { type: 1, reduceAmountFlag: 2, reduceAmountDown: 3, reduceAmountUp: 9 }, [103, 109]],
  ['voucher for one item', { type: 3 }, [56, 56]],
  [
    'coupon not valid yet',
    { reduceAmount: 9, expireType: 2, validBeginTime: '2098-01-01 00:00:00' },
    [112, 112],
  ],
])(
  'calculates the same price for the cart and the order if the customer uses a coupon: %s',
  async (_, worth, [least, most]) => {
    const { coupon, customer, milk } = testShop
    // `spuIds` must contain the milk, because a voucher is only valid for goods listed there.
    // `worth` comes last, so that a case can replace the amount of 0.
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
    // Uses the same claim as the cart. A random amount depends on the claim's id, so the order has
    // to repeat the price exactly.
    expect((await placeTestOrder(2, { userShopCouponId: [id] })).paymentPrice).toBe(payAmount)
  },
)

test('ignores an expired coupon at the counter', async () => {
  const { coupon, customer, milk } = testShop
  const cart = { userId: customer.id, skuItems: [{ spuId: milk.id, skuId: milk.skus[0]!.id, num: 1 }] }
  const offered = async () => {
    // The large page size keeps the test coupon from landing on a later page, where the test would
    // miss it.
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
  // Changes only the date and leaves the status at usable, so the coupon has to be recognized as
  // expired by its time. The price rises from 51 to 56 again.
  coupon.expireTime = timeDaysAgo(1, 0.9)
  expect([await offered(), await due()]).toEqual([false, 56])
})

/** Creates a promotion for milk (56 yuan) and eggs (45.80 yuan). `fields` replace its default settings. */
async function createPromotion(fields: object) {
  const { owner, milk } = testShop
  const eggs = store.goods.rows.find(({ name }) => name.startsWith('可生食鸡蛋'))!
  // Removes the promotions of the sample data, because they would also change the prices.
  store.promotions.rows.length = 0
  // By default, every full 100 yuan reduce the price by 10 yuan. The dates lie far apart, so the
  // promotion is running unless a case replaces them.
  await requestAsTestShopOwner('POST', '/mall/marketActivity', {
    ...{ type: 1, name: '满减', beginTime: '2020-01-01 00:00:00', endTime: '2099-01-01 00:00:00' },
    ...{ condition: 1, costType: 1, rules: [{ condition: '100', value: '10' }] },
    ...{ spuType: 1, spuIds: [milk.id, eggs.id], shopIds: [owner.shopId], area: [], adaptUser: 1 },
    useRule: { danping: false, coupon: false },
    ...fields,
  })
  const piece = (one: typeof milk, quantity: number) => ({ spuId: one.id, skuId: one.skus[0]!.id, quantity })
  // Returns a function that builds the order lines from the quantities. Products with a quantity
  // of 0 are left out.
  return (milks: number, boxes = 0) =>
    [piece(milk, milks), piece(eggs, boxes)].filter(({ quantity }) => quantity)
}

/**
 * The values are tenths of the price, as with coupons. Two milks at 9 save 10 % of 112, which is
 * 11.2, and four at 7.5 save 25 % of 224, which is 56.
 */
const tiers = [
  { condition: '2', value: '9' },
  { condition: '4', value: '7.5' },
]

// `off` is the expected reduction. One milk and one box of eggs cost 101.80 and just reach the
// minimum of 100, while four milks cost 224 and reach it twice. For "second item at half price",
// three milks contain one pair, so 28 yuan are taken off and the single box of eggs stays at full
// price.
test.each<[what: string, fields: object, milks: number, boxes: number, off: number]>([
  ['minimum amount not reached', {}, 1, 0, 0],
  ['minimum amount reached with two products', {}, 1, 1, 10],
  ['repeating discount, minimum amount reached twice', {}, 4, 0, 20],
  ['single discount, minimum amount reached twice', { costType: 2 }, 4, 0, 10],
  ['10 % off from two items', { type: 2, condition: 2, costType: 2, rules: tiers }, 2, 0, 11.2],
  ['25 % off from four items', { type: 2, condition: 2, costType: 2, rules: tiers }, 4, 0, 56],
  ['second item at half price', { type: 3 }, 3, 1, 28],
  ['second item of each product free', { type: 4 }, 2, 2, 56 + 45.8],
  ["valid in the shop's district", { area: [['320000', '320500', '320508']] }, 2, 0, 10],
  ['valid in another district', { area: [['320000', '320500', '320506']] }, 2, 0, 0],
  ['not started yet', { beginTime: '2098-01-01 00:00:00' }, 2, 0, 0],
])('calculates the price of an order with a promotion: %s', async (_, fields, milks, boxes, off) => {
  const skus = (await createPromotion(fields))(milks, boxes)
  const { listOrderItem, paymentPrice } = await placeTestOrder(0, { skus })
  expect(paymentPrice).toBeCloseTo(56 * milks + 45.8 * boxes - off, 5)
  // The reduction is spread over the order lines, and their sum must match the order's total. The
  // comparison allows for floating-point error.
  const paid = listOrderItem.reduce(
    (sum: number, item: { paymentPrice: number }) => sum + item.paymentPrice,
    0,
  )
  expect(paid).toBeCloseTo(paymentPrice, 5)
})

test('combines promotions and coupons only if their settings allow it', async () => {
  const skus = (await createPromotion({ type: 3, useRule: { danping: false, coupon: true } }))(2, 1)
  const [half] = store.promotions.rows
  // Copies the first promotion, so it has the same goods and rules but takes 10 yuan off from 100
  // yuan. Neither may be combined with the other yet, so the first order gets only the larger
  // reduction of 28 yuan, plus the coupon's 5.
  const full = store.promotions.add({ ...half, type: 1 })
  const { paymentPrice } = await placeTestOrder(0, { skus, ...orderFieldsWithTestCoupon() })
  expect(paymentPrice).toBeCloseTo(56 + 28 + 45.8 - 5, 5)
  // The first order used up the coupon. Without this reset, the second order couldn't show that
  // the promotions are what keeps the coupon out.
  testShop.coupon.status = 0
  // Now the settings are reversed: both promotions apply, with 28 and 10 yuan off, and the coupon
  // doesn't.
  for (const one of [half!, full]) one.useRule = { danping: true, coupon: false }
  expect((await placeTestOrder(0, { skus, ...orderFieldsWithTestCoupon() })).paymentPrice).toBeCloseTo(
    56 + 28 + 45.8 - 10,
    5,
  )
  // A coupon that took nothing off must stay usable for a later order.
  expect(testShop.coupon.status).toBe(0)
})

test('lets shops close a group-buying activity whose price is no longer below the normal price', async () => {
  const { milk, owner } = testShop
  const groupon = await requestAsTestShopOwner('POST', '/mall/grouponinfo', {
    ...{ shopId: owner.shopId, spuId: milk.id, skuId: milk.skus[0]!.id, grouponPrice: '50', grouponNum: 3 },
    ...{ enable: 1, validBeginTime: '2020-01-01 00:00:00', validEndTime: '2099-01-01 00:00:00' },
  })
  // The group price of 50 was below the normal price of 56 when the activity was created, and is
  // now above it.
  milk.skus[0]!.salesPrice = '48'
  await requestAsTestShopOwner('PUT', '/mall/grouponinfo', { ...groupon, enable: 0 })
  // The same price is refused once the activity is enabled again, so only disabling skips the
  // comparison.
  await expect(requestAsTestShopOwner('PUT', '/mall/grouponinfo', { ...groupon, enable: 1 })).rejects.toThrow(
    '不能高于',
  )
})
