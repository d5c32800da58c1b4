/*
 * Plays through purchases, cancellations and refunds, and checks what they do to a customer's
 * member level, points, coupons, prices and figures. The tests call the back end as the shop
 * owner, then compare rows of the shared store with what they held before. Thresholds and points
 * rules that matter for a result are written into the sample rows first, so the expected numbers
 * don't hang on the sample data alone. Orders have to be paid before a level can move, and given
 * back before it can fall.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  cancelOrder,
  requestAndGrantRefund,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  markOrderPaidWithCard,
  testShop,
  payOrder,
  store,
} from '../../setUpBackEndBeforeEachTest.ts'
import type { Order } from '../orders/order.ts'

// The tests overwrite levels, goods and accounts in place, so they rely on this set-up for a fresh
// start.
setUpBackEndBeforeEachTest()

test('raises a customer to the next member level after enough spending', async () => {
  const { customer, owner } = testShop
  // The order of the rows matters here: the first level of the shop serves as the starting point
  // and the second as the one to reach.
  const [plain, silver] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
  customer.userLevelId = plain!.id
  Object.assign(silver!, { consumeAmount: 100 })
  const gifts = () =>
    store.pointsChanges.rows.filter(({ userId, points }) => userId === customer.id && points === 100).length
  // The sample data may already hold changes of 100 points for this customer, so only the increase
  // since this moment is compared.
  const before = gifts()
  // Like the orders in the sample data, this order is marked as paid without a payment. It hasn't increased the customer's
  // spending, so cancelling it must not reduce the spending.
  await cancelOrder(Object.assign(store.orders.get((await placeTestOrder(3)).id), { isPay: '1', status: 1 }))
  const standing = []
  // One payment stays below 100 and two together reach it, so the level rises at the second. The
  // third payment shows that the gift of 100 points isn't given again while the level stays the
  // same.
  while (standing.length < 3) {
    markOrderPaidWithCard(await placeTestOrder(1), 3)
    standing.push([customer.userLevelId, gifts() - before])
  }
  expect(standing).toEqual([
    [plain!.id, 0],
    [silver!.id, 1],
    [silver!.id, 1],
  ])
})

test('returns used points and lowers the member level again if an order is cancelled or refunded', async () => {
  const { customer, milk, owner } = testShop
  const [plain, silver] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
  customer.userLevelId = plain!.id
  Object.assign(silver!, { consumeAmount: 50 })
  // With these values, 56 points at 0.1 each take 5.6 off a price of 56, which is 10 percent, and
  // leave 50.4 to pay. That is just enough for the threshold of 50 set above.
  Object.assign(milk, { pointsDeductSwitch: 1, pointsDeductScale: 10, pointsDeductAmount: 0.1 })
  // The order request below names no customer, so the owner's account is linked to the customer
  // who should get the order.
  owner.userId = customer.id
  const standing = () => [customer.userLevelId, customer.pointsCurrent, store.couponUsers.rows.length]
  const morning = standing()
  // The second round starts from what the first has restored, so a leftover from cancelling would
  // also show up in the round with the refund.
  for (const giveBack of [cancelOrder, (placed: Order) => requestAndGrantRefund(placed, false)]) {
    const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity: 1, paymentPrice: 50.4 }]
    await requestAsTestShopOwner('POST', '/mallapi/orderinfo/new', { enablePoint: true, skus })
    const placed = store.orders.rows.at(-1)!
    expect(placed.paymentPoints).toBe(56)
    markOrderPaidWithCard(placed, 1)
    expect(customer.userLevelId).toBe(silver!.id)
    await giveBack(placed)
    // Comparing the level, points and number of coupons together covers the 56 points used, the
    // points earned and the gifts of the level.
    expect(standing()).toEqual(morning)
  }
})

test.each([
  ['first', [0, 1, 2]],
  ['last', [2, 1, 0]],
])(
  'takes back member levels and gifts when orders are cancelled, starting with the %s one',
  async (_, places) => {
    const { customer, owner } = testShop
    const [plain, silver, gold] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
    customer.userLevelId = plain!.id
    Object.assign(silver!, { consumeAmount: 50 })
    Object.assign(gold!, { consumeAmount: 150 })
    const standing = () => [customer.userLevelId, customer.pointsCurrent, store.couponUsers.rows.length]
    const morning = standing()
    // The three orders are placed before the first is paid, so a level gained by one payment can't
    // influence the price of a later order.
    const placed = [await placeTestOrder(1), await placeTestOrder(1), await placeTestOrder(1)]
    for (const one of placed) markOrderPaidWithCard(one, 1)
    expect(customer.userLevelId).toBe(gold!.id)
    // The third payment brought the gold level. Starting with the last order cancels the one that
    // caused the rise, while starting with the first cancels an earlier one. Both must lead to
    // silver, because two payments reach 50 but not 150.
    await cancelOrder(placed[places[0]!])
    expect(customer.userLevelId).toBe(silver!.id)
    for (const place of places.slice(1)) await cancelOrder(placed[place])
    expect(standing()).toEqual(morning)
  },
)

test('charges members the price of their level, but only in the shop that gave the level', async () => {
  const { customer, milk, owner } = testShop
  // Several shops have a level with this name, so the name alone doesn't tell whose level a
  // customer has.
  const golden = store.levels.rows.filter(({ name }) => name === '金卡会员')
  const own = golden.find(({ shopId }) => shopId === owner.shopId)!
  const priceAt = async ({ id }: (typeof golden)[number]) => {
    customer.userLevelId = id
    const { spuSpecVos } = await requestAsTestShopOwner(
      'GET',
      `/mall/consignment/goodsSpu/${milk.id}?userId=${customer.id}`,
    )
    return spuSpecVos[0].marketPrice
  }
  expect(await priceAt(own)).toBe(50.4)
  // The level has the same name but belongs to another shop, so the customer sees 53.2 instead of
  // the 50.4 for the shop's own gold members.
  expect(await priceAt(golden.find((level) => level !== own)!)).toBe(53.2)

  // The last price check left the customer with the other shop's level, so the shop's own level
  // must be set again before ordering.
  customer.userLevelId = own.id
  const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity: 1, marketId: own.id }]
  expect((await placeTestOrder(1, { skus })).paymentPrice).toBe(50.4)
  // A customer's level can rise while goods are in the cart. The order must then have the price of the new level.
  customer.userLevelId = store.levels.rows.find((one) => one.shopId === owner.shopId && one.weights === 3)!.id
  // The goods still carry the id of the old level as marketId. The price of 47.6 shows that the
  // customer's current level decides, and not the id sent along.
  expect((await placeTestOrder(1, { skus })).paymentPrice).toBe(47.6)
})

test("splits a customer's spending by category so that the parts add up to the total", async () => {
  const { card, customer } = testShop
  await payOrder((await placeTestOrder(1)).orderNo, { payType: '6', relationId: card.cardId })
  const { id: orderInfoParentId, orderNo } = await placeTestOrder(1)
  // The discount makes the amount paid differ from the item prices, so adding up those prices
  // alone would miss the total.
  await requestAsTestShopOwner('PUT', '/mall/orderinfo/editTotalPayPrice', {
    orderInfoParentId,
    discountAmount: 6,
  })
  await payOrder(orderNo)
  const { amount, firstCategoryStat } = (
    await requestAsTestShopOwner('GET', `/mall/user/profile?id=${customer.id}`)
  ).comsume
  const parts: { amount: number }[] = firstCategoryStat
  // Adding decimal fractions can leave tiny rounding errors, so the sum is compared approximately.
  expect(parts.reduce((sum, part) => sum + part.amount, 0)).toBeCloseTo(amount)
})

test('finds customers of another shop in the customer search if they have bought something in this shop', async () => {
  const { owner } = testShop
  // The search below uses the phone number as its key, so the customer needs one.
  const stranger = store.customers.rows.find(({ phone, shopId }) => phone && shopId !== owner.shopId)!
  const query = new URLSearchParams({
    userType: '4',
    shopId: owner.shopId,
    queryShopMemberBindUser: '1',
    shopUserId: owner.id,
    searchKey: stranger.phone,
  })
  const found = async () => (await requestAsTestShopOwner('GET', `/mall/users/search/my?${query}`)).records
  // Without an order in this shop, the same search must find nobody. This shows that the later hit
  // comes from the purchase.
  expect(await found()).toEqual([])

  const { orderNo } = await placeTestOrder(1, { userId: stranger.id })
  await payOrder(orderNo)
  expect(await found()).toMatchObject([{ id: stranger.id, orderCount: 1, totalPayAmount: 56 }])
})
