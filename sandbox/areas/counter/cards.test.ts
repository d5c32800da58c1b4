/*
 * Tests the life of a customer's card through the back end's endpoints: buying, recharging,
 * paying, redeeming services, exchanging and cancelling. Most steps are requests in the name of
 * `testShop.owner`, while the expected effects are read from the rows in `store` or from a second
 * endpoint. Many tests record a value first, act, and compare with the recorded value, so they
 * don't depend on the exact sample data. Some also write to rows directly to reach a state
 * quickly, such as a void card or a used coupon.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  phonePayment,
  cancelOrder,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  markOrderPaidWithCard,
  testShop,
  payOrder,
  store,
} from '../../setUpBackEndBeforeEachTest.ts'

// The tests change store rows and replace `testShop.owner` without restoring them, so they rely on
// this set-up to start from a fresh state.
setUpBackEndBeforeEachTest()

test('recharges a card and gives the customer a coupon, but only after the payment', async () => {
  const { card, customer, owner } = testShop
  const due = () =>
    requestAsTestShopOwner(
      'GET',
      `/mall/orderinfo/orderSettlementInfosSum?settlementStatus=1&shopId=${owner.shopId}`,
    )
  const { records } = await requestAsTestShopOwner(
    'GET',
    `/mall/investOption/card/page?cardId=${card.cardId}&size=99`,
  )
  // Only options from 500 yuan come with a coupon, and the test needs one that does.
  const option = records.find((one: { coupons: object[] }) => one.coupons.length)
  const held = () =>
    store.couponUsers.rows.filter(
      (one) => one.userId === customer.id && one.couponId === option.coupons[0].id && !one.status,
    ).length
  const [morning, before] = [await due(), held()]

  // The amount stays empty because the chosen option determines how much is recharged.
  const topUp = { id: card.id, userId: customer.id, investOptionId: option.id, amount: '' }
  const outTradeNo = await requestAsTestShopOwner('POST', '/mall/rechargecard/user/recharge', topUp)
  // Placing the order must not hand out the coupon yet. The customer could still leave without
  // paying.
  expect(held()).toBe(before)
  await payOrder(outTradeNo, phonePayment)
  expect(held()).toBe(before + 1)
  const settled = await due()
  // The amount due to the shop grows by 99.4% of the recharge, for example by 497 for 500 yuan.
  expect(settled).toBeCloseTo(morning + 0.994 * option.giveAmount)

  const { orderNo } = await placeTestOrder(1)
  // `relationId` holds the id of the card product, not of the customer's own card. The back end
  // has to find a suitable card of this product itself.
  await payOrder(orderNo, { payType: '6', relationId: card.cardId })
  // The money was counted when the card was recharged. Counting the card payment as well would pay
  // the shop twice for it.
  expect(await due()).toBe(settled)
})

test("refunds an order to the customer's balance if the order was paid with a card that is now void", async () => {
  const { card, customer } = testShop
  const placed = await placeTestOrder(1)
  markOrderPaidWithCard(placed, 1)
  const topUp = { id: card.id, userId: customer.id, amount: '200' }
  const outTradeNo = await requestAsTestShopOwner('POST', '/mall/rechargecard/user/recharge', topUp)
  // The card becomes void after the recharge was ordered, so the refusal has to come from the
  // payment step.
  card.status = -1
  await expect(payOrder(outTradeNo)).rejects.toThrow('该卡已失效')
  // Copies the two numbers before cancelling, because `customer` and `card` are changed in place.
  const [{ balance }, { remainAmount }] = [customer, card]
  await cancelOrder(placed)
  // The 56 yuan of the order go to the customer's balance, and the void card keeps its old amount.
  expect([customer.balance, card.remainAmount]).toEqual([balance + 56, remainAmount])
})

test('gives the buyer of a service bundle a card, and takes the card back if the order is cancelled', async () => {
  const { customer } = testShop
  const bundle = store.goods.rows.find(({ name }) => name === '养发月卡')!
  // Moves the customer and the acting owner to the shop that sells the bundle, so that the order
  // and the card belong to the same shop.
  customer.shopId = bundle.shopId
  testShop.owner = store.users.rows.find(({ shopId, type }) => shopId === bundle.shopId && type === '2')!
  const services = async (): Promise<{ id: string; rightId: string; num: number }[]> =>
    (await requestAsTestShopOwner('GET', `/mall/rechargecard/user/info/${customer.id}`)).flatMap(
      (card: { serviceRights: object[] }) => card.serviceRights,
    )
  const before = await services()
  const piece = { spuId: bundle.id, skuId: bundle.skus[0]!.id, quantity: 2 }
  const sale = await placeTestOrder(0, { skus: [piece] })
  expect(await services()).toEqual(before)
  await payOrder(sale.orderNo)
  sale.status = 1
  // New cards are expected at the end of the list, so cutting off the earlier services leaves
  // those from this purchase.
  const brought = (await services()).slice(before.length)
  const { spus } = bundle.packageExp
  // Two bundles were bought, so each service of the bundle must appear twice with its full count,
  // rather than once with a doubled count.
  expect(brought.map(({ rightId, num }) => [rightId, num])).toEqual(
    [...spus, ...spus].map(({ id, count }) => [id, count]),
  )

  const undo = () => {
    const orderItems = sale.listOrderItem.map(({ id }: { id: string }) => ({ orderItemId: id, num: 2 }))
    return requestAsTestShopOwner('POST', '/mall/order-record/cancel', { orderId: sale.id, orderItems })
  }
  const [{ id: packageId, rightId: spuId }] = brought as [(typeof brought)[number]]
  const skuId = store.goods.get(spuId).skus[0]!.id
  const { spent } = customer
  // `packageId` names the service on the card, which makes the order use up one of the remaining
  // uses instead of asking for money.
  const use = await placeTestOrder(0, { skus: [{ spuId, skuId, quantity: 1, packageId }] })
  // Services paid with a card don't count as spending, because the purchase of the card has already counted.
  expect(customer.spent).toBe(spent)
  // The bundle can't be cancelled while one of its services is in use. The order of the service
  // must be cancelled first, which gives the use back.
  await expect(undo()).rejects.toThrow('该客户已使用“养发月卡”，不能取消')
  await cancelOrder(use)
  await undo()
  expect(await services()).toEqual(before)
})

test("refuses a card payment for another shop's order and keeps the card's balance", async () => {
  const { card, owner } = testShop
  // The order is placed before the owner is replaced below, so it belongs to the first shop and
  // the payment comes from another one.
  const [{ orderNo }, morning] = [await placeTestOrder(1), card.remainAmount]
  testShop.owner = store.users.rows.find(({ shopId, type }) => type === '2' && shopId !== owner.shopId)!
  await expect(payOrder(orderNo, { payType: '6', relationId: card.cardId })).rejects.toThrow(
    '没有该门店的权限',
  )
  expect(card.remainAmount).toBe(morning)
})

test("gives a used service back to the customer's card if the order is cancelled", async () => {
  const card = store.userCards.rows.find(({ remainNum }) => remainNum)!
  testShop.owner = store.users.rows.find(({ shopId, type }) => shopId === card.shopId && type === '2')!
  const [right] = card.serviceRights
  const skuId = store.goods.get(right!.rightId).skus[0]!.id
  const skus = [{ spuId: right!.rightId, skuId, quantity: 1, packageId: right!.id }]
  // The log is requested with the id of the customer's own card, unlike card payments, which name
  // the card product.
  const [left, log] = [card.remainNum, `/das/front/card/${card.userId}/log/${card.id}`]
  const { total } = await requestAsTestShopOwner('GET', log)
  const { data } = await requestAsTestShopOwner('POST', '/mall/orderinfo/agentOrder', {
    userId: card.userId,
    skus,
  })
  expect(card.remainNum).toBe(left - 1)
  await cancelOrder(data)
  expect(card.remainNum).toBe(left)
  // Cancelling lowers `used` again and also removes the order from those that count as paid. If
  // only one of the two happened, the number of sample records would be off by one.
  expect(await requestAsTestShopOwner('GET', log)).toMatchObject({ total })

  const { data: had } = await requestAsTestShopOwner('POST', '/mall/orderinfo/agentOrder', {
    userId: card.userId,
    skus,
  })
  await requestAsTestShopOwner('PUT', `/mall/orderinfo/takegoods/${had.id}`)
  // The log starts with the latest entry. Sample records are at least one day old, so the service
  // provided just now comes first.
  const [use] = (await requestAsTestShopOwner('GET', log)).records
  expect(use).toMatchObject({ serviceName: right!.rightName, staffName: testShop.owner.nickName })
})

test('counts a card payment in the statistics of the employee who provided the service', async () => {
  // The card has two services with 10 uses each, so 20 remaining uses mean that it is still unused
  // and worth its full price of 880 yuan.
  const card = store.userCards.rows.find((one) => one.cardName === '剪发10次卡' && one.remainNum === 20)!
  const [right] = card.serviceRights
  const staff = store.users.rows.filter(({ shopId }) => shopId === card.shopId)
  testShop.owner = staff.find(({ type }) => type === '2')!
  const server = staff.find(({ nickName }) => nickName === '何雨桐')!
  const used = async () => {
    const query = `type=13&filterDataType=1&size=99&shopId=${card.shopId}`
    const { records } = await requestAsTestShopOwner('GET', `/mall/shopUserPerformanceStat/page?${query}`)
    return records.find((one: { nickName: string }) => one.nickName === server.nickName).value
  }
  const before = await used()
  const skuId = store.goods.get(right!.rightId).skus[0]!.id
  const skus = [{ spuId: right!.rightId, skuId, quantity: 1, packageId: right!.id }]
  const had = await placeTestOrder(0, { userId: card.userId, skus })
  // Names an employee other than the owner who sends the request, to check that the value is
  // credited to the person who provided the service.
  await requestAsTestShopOwner('POST', `/mall/orderinfo/done/${had.id}`, { verifyUserId: server.id })
  // One use is worth 880 / 20 = 44 yuan. Redeeming it leaves 19 of 20 uses, so the card's balance
  // falls to 880 * 19 / 20 = 836.
  expect(await used()).toBeCloseTo(before + 880 / 20)
  await requestAsTestShopOwner('POST', '/mall/order-record/cancel', {
    orderId: had.id,
    orderItems: had.listOrderItem.map(({ id }: { id: string }) => ({ orderItemId: id, num: 1 })),
  })
  expect(await used()).toBeCloseTo(before)
  // The balance is worked out again from the remaining uses, so all 20 uses bring back exactly 880
  // yuan and nothing counts as consumed.
  expect(card).toMatchObject({ remainAmount: 880, consumPrice: 0 })
})

test('refuses to cancel the purchase or recharge of a card if its money or gifts have been used', async () => {
  const { card, customer } = testShop
  const { coupons, couponUsers, userCards } = store
  // Adds up what a purchase or recharge can change. Comparing these totals before and after shows
  // whether cancelling has undone everything.
  const holdings = () => ({
    points: customer.pointsCurrent,
    coupons: couponUsers.rows.filter(({ userId }) => userId === customer.id).length,
    stock: coupons.rows.reduce((sum, { allStock }) => sum + allStock, 0),
    onCards: userCards.rows.reduce((sum, { remainAmount }) => sum + remainAmount, 0),
  })
  const morning = holdings()
  const undo = (orderNo: string) => {
    const { id: orderId, listOrderItem } = store.orders.rows.find((one) => one.orderNo === orderNo)!
    const orderItems = listOrderItem.map(({ id, quantity: num }) => ({ orderItemId: id, num }))
    return requestAsTestShopOwner('POST', '/mall/order-record/cancel', { orderId, orderItems })
  }

  const { orderNo } = await requestAsTestShopOwner('POST', '/mall/rechargecard/user/buy', {
    cardId: card.cardId,
    userId: customer.id,
  })
  await payOrder(orderNo)
  const bought = userCards.rows.at(-1)!
  // Buying a card for 500 yuan that comes with 50 yuan and 50 points adds 550 to the points and
  // 550 to the card balances. The two coupons of the card leave the stock and go to the customer.
  expect(holdings()).toEqual({
    // The customer gets one point per yuan of the card's price, plus the points that come with the card.
    points: morning.points + bought.amount + bought.points,
    coupons: morning.coupons + 2,
    stock: morning.stock - 2,
    onCards: morning.onCards + bought.remainAmount,
  })

  const before = holdings()
  const { records } = await requestAsTestShopOwner(
    'GET',
    `/mall/investOption/card/page?cardId=${card.cardId}&size=99`,
  )
  const { id: investOptionId } = records.find((one: { coupons: object[] }) => one.coupons.length)
  const topUp = { id: bought.id, userId: customer.id, investOptionId }
  const recharge: string = await requestAsTestShopOwner('POST', '/mall/rechargecard/user/recharge', topUp)
  await payOrder(recharge)
  // The recharge went onto the purchased card, so the purchase can only be cancelled after the
  // recharge.
  await expect(undo(orderNo)).rejects.toThrow('该卡已充值，不能取消')

  // Simulates spending from the card. The amount is put back afterwards, so that the next refusal
  // can only be due to the coupon.
  bought.remainAmount -= 600
  await expect(undo(recharge)).rejects.toThrow('不能取消')
  bought.remainAmount += 600
  // The recharge was the last step to hand out a coupon, so the last row is its gift.
  const gift = couponUsers.rows.at(-1)!
  gift.status = 1
  await expect(undo(recharge)).rejects.toThrow('该客户已使用赠送的优惠券')
  gift.status = 0
  // Cancels in reverse order: first the recharge, back to the state after the purchase, then the
  // purchase, back to the start.
  await undo(recharge)
  expect(holdings()).toEqual(before)
  await undo(orderNo)
  expect(holdings()).toEqual(morning)
})

/** `fields` are changes to the customer's card. `refusal` is the expected error message, or empty if the card is accepted. */
test.each<[what: string, fields: object, refusal: string]>([
  ['the shop that sold it', {}, ''],
  ['the shop that sold it, after the card has expired', { endTime: '2020-01-01 00:00:00' }, '该卡已失效'],
  ['another shop', { shopId: 'salon' }, '该卡仅限售卡门店使用'],
  ["a shop that isn't a joint shop", { shopId: 'salon', scope: 4 }, '该卡仅限联营门店使用'],
  ['a joint shop', { shopId: 'restaurant', scope: 4 }, ''],
])('checks whether a customer can use a card in %s', async (_, fields, refusal) => {
  const { card, customer, milk, owner } = testShop
  const [, salon, restaurant] = store.sellers
  const places: Record<string, string> = { salon: salon!.id, restaurant: restaurant!.id }
  // Replaces the short shop names of the test cases with the ids of the sample shops. If a case
  // has no `shopId`, the last argument is `false`, which `Object.assign` ignores.
  Object.assign(card, fields, 'shopId' in fields && { shopId: places[String(fields.shopId)] })
  // Makes the customer's other cards void, so that neither the offered cards nor the payment can
  // fall back on one of them.
  for (const one of store.userCards.rows) if (one !== card && one.userId === customer.id) one.status = -1

  const offered = await requestAsTestShopOwner('GET', `/mall/rechargecard/user/info/${customer.id}`)
  expect(offered).toHaveLength(refusal ? 0 : 1)
  const { spuSpecVos } = await requestAsTestShopOwner(
    'GET',
    `/mall/consignment/goodsSpu/${milk.id}?userId=${customer.id}`,
  )
  // A usable card also lowers the price shown to the customer: 56 * 0.95 = 53.2, which matches the
  // 9.5 discount on stored-value cards. A rejected card must not give a discount.
  expect(spuSpecVos[0].marketPrice).toBe(refusal ? undefined : 53.2)

  const owed = `/mall/card/crossbill/total?fromShopId=${owner.shopId}`
  const { receiveAmount } = await requestAsTestShopOwner('GET', owed)
  const { orderNo } = await placeTestOrder(1)
  const payment = payOrder(orderNo, { payType: '6', relationId: card.cardId })
  if (refusal) await expect(payment).rejects.toThrow(refusal)
  else await payment
  // If a joint shop sold the card, that shop has received the money and owes this shop the 56 yuan
  // of the order. For the shop's own card, nothing is owed.
  const isJoint = !refusal && card.shopId !== owner.shopId
  expect((await requestAsTestShopOwner('GET', owed)).receiveAmount).toBeCloseTo(
    receiveAmount + (isJoint ? 56 : 0),
  )
})

test('refuses to refund a card that was exchanged for another card', async () => {
  const { card, customer } = testShop
  const { orderNo } = await requestAsTestShopOwner('POST', '/mall/rechargecard/user/buy', {
    cardId: card.cardId,
    userId: customer.id,
  })
  // Makes the older card of the same product void. `oldCardId` below names only the product, so
  // this leaves the purchased card as the one to exchange.
  card.status = -1
  await payOrder(orderNo)
  // Exchanges the purchased card for a new one. After that, the purchase can't be refunded any more.
  const exchange = { cardId: card.cardId, userId: customer.id, oldCardId: card.cardId }
  await requestAsTestShopOwner('POST', '/mall/rechargecard/user', exchange)
  const sale = store.orders.rows.find((one) => one.orderNo === orderNo)!
  sale.status = 1
  // The card from this purchase has been replaced by another one, so there is nothing left to take
  // back in return for the money.
  await expect(cancelOrder(sale)).rejects.toThrow('该卡已更换')
})
