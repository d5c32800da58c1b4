/*
 * Tests that paying, cancelling, refunding, sending and repricing orders keep stock, sales, card
 * balance, points, coupons and turnover consistent. Several tests take a snapshot with books, run
 * an order through some steps and compare a second snapshot with the first. Some steps go through
 * the endpoints as the shop's owner, while others, such as markOrderPaid, change the store
 * directly. One unit of the test product costs 56, which explains amounts such as 112 for two
 * units.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  cancelOrder,
  requestAndGrantRefund,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  markOrderPaidWithCard,
  type PlacedTestOrder,
  testShop,
  payOrder,
  store,
  orderFieldsWithTestCoupon,
} from '../../setUpBackEndBeforeEachTest.ts'
import type { Order } from './order.ts'
import { markOrderPaid } from './trade.ts'

setUpBackEndBeforeEachTest()

/** Returns the shop's current stock, turnover, points and similar numbers. */
async function books() {
  // The result holds plain values copied from the shared objects, so an earlier snapshot stays the
  // same when later orders change these objects.
  const { owner, milk, card, coupon, customer } = testShop
  const [today] = await requestAsTestShopOwner('GET', '/mall/shopinfo/index?type=1')
  const points = await requestAsTestShopOwner('GET', `/das/admin/asset/shopId_${owner.shopId}/summary/3`)
  return {
    stock: milk.skus[0]!.stock,
    sold: milk.saleNum,
    onCard: card.remainAmount,
    spentWithCard: card.consumPrice,
    points: customer.pointsCurrent,
    pointsOfShop: points.current,
    couponStatus: coupon.status,
    couponsUsed: store.coupons.get(coupon.couponId).usedCount,
    turnover: today.orderAmount,
  }
}

test('updates stock, turnover and points after sales paid in cash, with a card and with a coupon', async () => {
  const { card, customer } = testShop
  const morning = await books()
  const sell = async (quantity: number, fields: object, payment: object) => {
    const { orderNo: outTradeNo } = await placeTestOrder(quantity, fields)
    await payOrder(outTradeNo, payment)
  }
  // The three sales cost 2 * 56 = 112 in cash, 56 from the card, and 56 - 5 = 51 in cash with the
  // coupon.
  await sell(2, {}, { payType: '3' })
  await sell(1, {}, { payType: '6', relationId: card.cardId })
  await sell(1, orderFieldsWithTestCoupon(), { payType: '3' })
  // The coupon is already refused when the order is placed, not at the payment. The rejected order
  // must not reduce the stock either, so it is missing from the total below.
  await expect(placeTestOrder(1, orderFieldsWithTestCoupon())).rejects.toThrow('优惠券已使用')
  // An unpaid order reduces the stock but doesn't count as a sale.
  await placeTestOrder(3)

  // The payment with a card doesn't count as turnover, because the sale of the card has already counted.
  const earned = 112 + 51
  // The stock falls by 2 + 1 + 1 paid and 3 unpaid units, which makes 7, while only the 4 paid
  // units count as sold. The customer gains 112 + 51 = 163 points, and the shop loses the same
  // number.
  expect(await books()).toEqual({
    stock: morning.stock - 7,
    sold: morning.sold + 4,
    onCard: morning.onCard - 56,
    spentWithCard: morning.spentWithCard + 56,
    points: morning.points + earned,
    pointsOfShop: morning.pointsOfShop - earned,
    couponStatus: 1,
    couponsUsed: morning.couponsUsed + 1,
    turnover: expect.closeTo(morning.turnover + earned),
  })
  const spent = await requestAsTestShopOwner(
    'GET',
    `/das/admin/asset/history/${customer.id}/${card.id}?valueType=2&page=1`,
  )
  // The history counts in hundredths, so the 56 spent with the card appear as -5600.
  expect(spent.records[0]).toMatchObject({ utype: 101, delta: -5600, current: 100 * card.remainAmount })
  const { records } = await requestAsTestShopOwner(
    'GET',
    `/mall/pointsShopRecord/page?size=2&shopId=${testShop.owner.shopId}`,
  )
  // The latest record comes first. A record for the sale paid with the card would appear between
  // these two, so this also shows that such a sale earns no points.
  expect(records).toMatchObject([51, 112].map((amount) => ({ amount, nickName: customer.nickName })))
})

// The comma expressions first mark the order as paid and then return the promise of the
// cancellation or refund, which the test awaits.
test.each<[what: string, end: (placed: PlacedTestOrder) => Promise<void>]>([
  ['cancelled before the payment', cancelOrder],
  ['cancelled after the payment', async (placed) => (markOrderPaidWithCard(placed, 1), cancelOrder(placed))],
  ['refunded', async (placed) => (markOrderPaidWithCard(placed, 1), requestAndGrantRefund(placed, false))],
  ['returned', async (placed) => (markOrderPaidWithCard(placed, 4), requestAndGrantRefund(placed, true))],
])('restores stock, points and turnover if an order is %s', async (_, end) => {
  const morning = await books()
  // Using the coupon as well lets the comparison also cover its status and its usage count, which
  // must both return to their earlier values.
  await end(await placeTestOrder(2, orderFieldsWithTestCoupon()))
  expect(await books()).toEqual(morning)
})

test('puts the goods of a cancelled order back into stock, except those already sent', async () => {
  const { milk } = testShop
  const eggs = store.goods.rows.find(({ name }) => name.startsWith('可生食鸡蛋'))!
  const stocks = () => [milk, eggs].map(({ skus }) => Number(skus[0]!.stock))
  const [milks, boxes] = stocks() as [number, number]
  const skus = [milk, eggs].map((one) => ({ spuId: one.id, skuId: one.skus[0]!.id, quantity: 1 }))
  const placed = await placeTestOrder(0, { skus })
  // The endpoint sendGoods refuses orders with delivery way 2 or a status other than 1, so both
  // values are set before the request.
  store.orders.change({ id: placed.id, deliveryWay: 1 })
  markOrderPaid(store, placed.id, { status: 1 })
  await requestAsTestShopOwner('POST', '/mall/orderinfo/sendGoods', {
    ...{ orderId: placed.id, orderItemIds: [placed.listOrderItem[0].id] },
    ...{ logisticsCode: 'SF', logisticsNo: 'SF1', remark: '' },
  })
  // Only the first of two items was sent, so the order still has status 1 here and can be
  // cancelled.
  await cancelOrder(placed)
  // The milk has left the shop and stays deducted, while the eggs that were never sent return to
  // the stock.
  expect(stocks()).toEqual([milks - 1, boxes])
  expect(store.orders.get(placed.id)).toMatchObject({ refundAmount: 101.8 })
})

test('closes a pending refund request if its order is cancelled', async () => {
  const placed = await placeTestOrder(1)
  markOrderPaid(store, placed.id, { status: 1 })
  const asked = { shopId: testShop.owner.shopId, orderId: placed.id, itemId: placed.listOrderItem[0].id }
  // Copies a sample row to fill the remaining fields, then links the copy to the new order and
  // sets it to pending.
  const { id } = store.afterSales.add({ ...store.afterSales.rows[0], ...asked, afterSalesStatus: 1 })
  await cancelOrder(placed)
  expect(store.afterSales.get(id)).toMatchObject({ statusDesc: '已退款', refundAmount: 56 })
})

test("ignores empty entries in a product's list of coupons when an order is paid", async () => {
  Object.assign(testShop.milk, { couponExp: { couponInfos: [{ id: '', name: '', count: '' }] } })
  const placed = await placeTestOrder(1)
  expect(markOrderPaid(store, placed.id, { status: 1 })).toMatchObject({ isPay: '1' })
})

test('gives the customer the coupons of a paid coupon pack, and takes them back if the order is cancelled', async () => {
  const { customer, owner } = testShop
  // Counts only coupons that haven't been used, because a used coupon has a status other than 0.
  const held = () => store.couponUsers.rows.filter((one) => one.userId === customer.id && !one.status).length
  const before = held()
  const pack = store.goods.rows.find((one) => one.goodsType === 3 && one.shopId === owner.shopId)!
  const placed = await placeTestOrder(2, { skus: [{ spuId: pack.id, skuId: pack.skus[0]!.id, quantity: 2 }] })
  expect(held()).toBe(before)
  markOrderPaid(store, placed.id, { status: 1 })
  // Each entry of the pack gives one coupon per unit bought, so two packs with three entries would
  // give six coupons.
  expect(held()).toBe(before + 2 * pack.couponExp.couponInfos.length)
  await cancelOrder(placed)
  expect(held()).toBe(before)
})

test.each([
  ['has received', 4],
  ['waits for', 1],
])('still counts goods as sold after a partial refund if the customer %s them', async (_, status) => {
  const { customer } = testShop
  // The balance is copied now, because the customer object itself changes with the refund.
  const [morning, { balance }] = [await books(), customer]
  const placed = await placeTestOrder(2)
  markOrderPaid(store, placed.id, { status })
  await requestAndGrantRefund(placed, status === 4, {
    returnOrNot: false,
    refundAmount: 12,
    amountBackType: 2,
  })
  // The refund goes to the customer's balance and not to the card, so onCard stays the same below.
  expect(customer.balance).toBe(balance + 12)
  // Refunding 12 of 112 leaves the item unrefunded and the order in its status. The remaining 100
  // count as points and turnover, and both units stay sold.
  expect(store.orders.get(placed.id)).toMatchObject({ status, listOrderItem: [{ isRefunded: false }] })
  expect(await books()).toMatchObject({
    stock: morning.stock - 2,
    sold: morning.sold + 2,
    onCard: morning.onCard,
    points: morning.points + 100,
    turnover: expect.closeTo(morning.turnover + 100),
  })
})

test("refuses an item price that would make the order's total negative", async () => {
  const placed = await placeTestOrder(2)
  // The order costs 112 for two units, so this reduction leaves 12 to pay.
  const reduction = { orderInfoParentId: placed.id, discountAmount: 100 }
  await requestAsTestShopOwner('PUT', '/mall/orderinfo/editTotalPayPrice', reduction)
  const reprice = (paymentPrice: number) =>
    requestAsTestShopOwner('PUT', '/mall/orderinfo/editPrice', {
      id: placed.listOrderItem[0].id,
      paymentPrice,
    })
  // The price applies to the whole line of two units, not to each unit. A price of 99 would give
  // 99 - 100 = -1 and is refused, while 101 gives 1.
  await expect(reprice(99)).rejects.toThrow()
  await reprice(101)
  expect(store.orders.get(placed.id).paymentPrice).toBe(1)
})

test('marks orders in preparation as ready after a pickup notice, unless a packed order awaits the notice', async () => {
  const waiting = store.orders.rows.filter(({ status, orderType }) => status === 13 && orderType === 1)
  // Makes sure that the sample data contains no waiting orders with delivery way 1, as the steps
  // below rely on it.
  expect(waiting.filter(({ deliveryWay }) => deliveryWay === 1)).toEqual([])
  // The third order belongs to another customer and must keep status 13 throughout.
  const [first, second, other] = waiting as [Order, Order, Order]
  // Assigns both orders to the same customer, to test which of them a pickup notice marks as ready.
  store.orders.change({ id: second.id, userPhone: first.userPhone })
  const tell = () =>
    requestAsTestShopOwner('POST', '/upms/phone/sendMsg', {
      phone: first.userPhone,
      ...store.settings.pickUpNotice,
    })
  await requestAsTestShopOwner('POST', `/mall/orderinfo/readyCompleted/${first.orderNo}/${first.afhalenId}`)
  await tell()
  // The packed order takes up the first notice, so the customer's second order stays in
  // preparation.
  expect([first.status, second.status]).toEqual([1, 13])
  // No packed order awaits a notice any more, so this one marks the second order as ready.
  await tell()
  expect([first.status, second.status, other.status]).toEqual([1, 1, 13])
})
