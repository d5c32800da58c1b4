/*
 * Each test trades with a fresh local back end over its HTTP endpoints and compares stock, money,
 * points, coupons and cards before and after. The helpers share `app`, `store` and `scene`, which
 * are replaced before each test, so they can only be called inside tests. `scene` holds live rows
 * of the store: what an endpoint changes shows up in them at once, which is why the tests copy the
 * numbers they want to compare later. Some steps, such as online payments or a card becoming void,
 * are made directly in the store, while the rest go through `ask`, which signs in as
 * `scene.owner`. A test that needs another shop or clerk replaces `scene.owner` first.
 */
import { Hono } from 'hono'
import { beforeEach, expect, test } from 'vitest'
import type { Part } from './app.ts'
import * as areas from './areas/index.ts'
import { createTeam } from './areas/finance/team.ts'
import type { Order } from './areas/orders/order.ts'
import { pay } from './areas/orders/trade.ts'
import { newUser } from './areas/shared/session.ts'
import { daysAgo } from './frame/values.ts'
import { createApi } from './roads.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore } from './store.ts'

/**
 * The cast goes through `unknown` because the settings are read as plain JSON without a check.
 * `pickUpNotice` is optional in `Settings`; the intersection declares it as present for the test
 * that spreads it into an SMS request.
 */
const settings = defaultSettings() as unknown as Settings & { pickUpNotice: object }

type Store = ReturnType<typeof createStore>

let app: Hono
let store: Store
/**
 * Tests may assign another user to `scene.owner`. The next request is then sent as that user,
 * because `ask` reads it at each call.
 */
let scene: ReturnType<typeof sceneIn>
beforeEach(() => {
  ;[app, store] = [new Hono(), createStore(settings)]
  // The registrars are bound to this app and to the access checks of this store, so both must
  // exist before any endpoint is added.
  const api = createApi(app, store.access)
  // Every value that an area module exports is called as a function with the registrars and the
  // store. A constant or another kind of helper among these exports would break all tests here.
  for (const area of Object.values(areas)) for (const part of Object.values<Part>(area)) part(api, store)
  // The records must come from the store that the endpoints have just been bound to. Rows of an
  // earlier store would no longer change with the requests.
  scene = sceneIn(store)
  // Nobody rises to a level, which would bring him gifts of its own.
  for (const level of store.levels.rows) Object.assign(level, { consumeAmount: null, rechargeAmount: null })
})

/** A customer with a card and a coupon of 5 yuan, and the milk for 56 yuan that he buys. */
function sceneIn({ coupons, couponUsers, customers, goods, userCards, users }: Store) {
  // The owner is found by position, so the order of the sample users matters. The card below must
  // belong to the same shop.
  const owner = users.rows[1]!
  const milk = goods.rows.find(({ name }) => name.startsWith('高原牧场纯牛奶'))!
  // More than 300 yuan is enough for what the tests pay with the card, e.g. three orders of 56
  // yuan, 168 in all. Status 1 excludes void cards, which have -1.
  const card = userCards.rows.find(
    (one) => one.shopId === owner.shopId && one.status === 1 && one.remainAmount > 300,
  )!
  // The coupon is searched among those of the card's holder, so that one customer can use both in
  // the same order. A status of 0 means that it hasn't been used yet.
  const coupon = couponUsers.rows.find(
    ({ userId, couponId, status }) =>
      userId === card.userId && !status && coupons.get(couponId).reduceAmount === 5,
  )!
  // The customer is derived from the card rather than searched for, which keeps card, coupon and
  // customer together.
  return { owner, milk, card, coupon, customer: customers.get(card.userId) }
}

/**
 * Sends a request to the app in memory, without a network, and returns the `data` of the reply. It
 * signs in anew at each call, so a changed `scene.owner` needs no further preparation.
 */
async function ask(method: string, path: string, body?: object) {
  const { id: uid, shopId } = scene.owner
  const headers = {
    authorization: `Bearer ${store.access.signIn(scene.owner).access_token}`,
    'content-type': 'application/json',
    'shop-id': shopId,
    site: settings.tenant_id,
    uid,
  }
  const reply = await app.request(path, { method, headers, body: body && JSON.stringify(body) })
  const { code, msg, data } = await reply.json()
  // Refusals arrive as a nonzero `code` in the reply's body. Throwing its message lets tests
  // expect them with `rejects.toThrow`, and keeps a failed step of the preparation from going
  // unnoticed.
  if (code) throw new Error(msg)
  return data
}

/** What a shop looks at in the evening. */
async function books() {
  // The figures come from two sides: the shop's points and turnover from its endpoints, the others
  // from the rows themselves. The result holds plain values, so it stays as it was while the rows
  // go on changing.
  const { owner, milk, card, coupon, customer } = scene
  const [today] = await ask('GET', '/mall/shopinfo/index?type=1')
  const points = await ask('GET', `/das/admin/asset/shopId_${owner.shopId}/summary/3`)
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

/**
 * Places an order at the counter without paying for it. `fields` comes last and can replace the
 * customer or the goods, so `order(0, { skus })` ignores the quantity and orders just the given
 * goods.
 */
async function order(quantity: number, fields: object = {}) {
  const { milk, customer } = scene
  const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity }]
  // The reply of this endpoint wraps the order in another `data`. The order is a copy parsed from
  // JSON; a test that wants to change the stored one must look it up in `store.orders`.
  return (await ask('POST', '/mall/orderinfo/agentOrder', { userId: customer.id, skus, ...fields })).data
}

/**
 * Pays at the counter by the number of the order or top-up. Without `payment` it is paid in cash.
 * Type 6 pays with a card, where `relationId` is the `cardId` of the kind of card and not the `id`
 * of the customer's own.
 */
const settle = (outTradeNo: string, payment: object = { payType: '3' }) =>
  ask('POST', '/mall/orderinfo/doGo', { outTradeNo, ...payment })

/**
 * This is a function because the coupon belongs to the current scene, which doesn't exist yet when
 * the module is loaded.
 */
const withCoupon = () => ({ userShopCouponId: [scene.coupon.id] })

// The three sales come to 2 × 56 = 112 yuan in cash, 56 with the card, and 56 - 5 = 51 in cash
// with the coupon.
test('what was sold for cash, with a card and with a coupon adds up in the evening', async () => {
  const { card, customer } = scene
  const morning = await books()
  const sell = async (quantity: number, fields: object, payment: object) => {
    const { orderNo: outTradeNo } = await order(quantity, fields)
    await settle(outTradeNo, payment)
  }
  await sell(2, {}, { payType: '3' })
  await sell(1, {}, { payType: '6', relationId: card.cardId })
  await sell(1, withCoupon(), { payType: '3' })
  // The coupon is taken when an order is placed, so a second order with it is refused before any
  // payment.
  await expect(order(1, withCoupon())).rejects.toThrow('优惠券已使用')
  // Nobody has paid for these yet.
  await order(3)

  // What the card has paid came in when it was sold.
  const earned = 112 + 51
  // Stock falls as soon as an order is placed: 2 + 1 + 1 + 3 = 7 pieces. Sales count the 4 paid
  // pieces only. Points follow the money that came in, 163 yuan, and the shop gives them out of
  // its own points, hence the opposite sign.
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
  // The card's history counts in hundredths of a yuan, so 56 yuan appear as -5600, and the
  // remaining amount must be multiplied by 100 to compare.
  const spent = await ask('GET', `/das/admin/asset/history/${customer.id}/${card.id}?valueType=2&page=1`)
  expect(spent.records[0]).toMatchObject({ utype: 101, delta: -5600, current: 100 * card.remainAmount })
  const { records } = await ask('GET', `/mall/pointsShopRecord/page?size=2&shopId=${scene.owner.shopId}`)
  // The latest record comes first: 51 before 112. That no 56 stands between them shows that the
  // payment with the card has brought no points.
  expect(records).toMatchObject([51, 112].map((amount) => ({ amount, nickName: customer.nickName })))
})

test('a card is settled when its money comes, and brings what its price promises', async () => {
  const { card, customer, owner } = scene
  const due = () =>
    ask('GET', `/mall/orderinfo/orderSettlementInfosSum?settlementStatus=1&shopId=${owner.shopId}`)
  const { records } = await ask('GET', `/mall/investOption/card/page?cardId=${card.cardId}&size=99`)
  // A price option with coupons is needed, because the gifts are what shows whether the top-up has
  // taken effect.
  const option = records.find((one: { coupons: object[] }) => one.coupons.length)
  // Counts the customer's unused coupons of the kind that the option gives. It is evaluated anew
  // at each call, since the rows change in between.
  const held = () =>
    store.couponUsers.rows.filter(
      (one) => one.userId === customer.id && one.couponId === option.coupons[0].id && !one.status,
    ).length
  const [morning, before] = [await due(), held()]

  // The amount stays blank because the chosen option determines what is paid and what is credited.
  const topUp = { id: card.id, userId: customer.id, investOptionId: option.id, amount: '' }
  const outTradeNo = await ask('POST', '/mall/rechargecard/user/recharge', topUp)
  // Asking for a top-up only creates something to pay. If the gift came here already, customers
  // could have it without paying.
  expect(held()).toBe(before)
  await settle(outTradeNo)
  expect(held()).toBe(before + 1)
  const settled = await due()
  // The shop is due 99.4 % of the option's `giveAmount` as soon as the top-up is paid.
  expect(settled).toBeCloseTo(morning + 0.994 * option.giveAmount)

  const { orderNo } = await order(1)
  await settle(orderNo, { payType: '6', relationId: card.cardId })
  // Buying goods with the card leaves the sum unchanged. That money was counted with the top-up
  // and would otherwise be paid to the shop twice.
  expect(await due()).toBe(settled)
})

type Placed = Awaited<ReturnType<typeof order>>

/** The customer has paid online with his card. */
const payOnline = ({ id }: Placed, status: number) => pay(store, id, { status, payCardId: scene.card.id })

/** The customer wants his money back, and gets it. */
async function grant({ id: orderId, listOrderItem: [item] }: Placed, isReturn: boolean, fields: object = {}) {
  // The request for a refund is put straight into the store as a copy of a sample, with the fields
  // replaced that tie it to this order. `afterSalesStatus` tells which decision is pending: 2 for
  // goods to be returned, 1 for money only.
  const { id: afterSalesId } = store.afterSales.add({
    ...store.afterSales.rows[0],
    shopId: scene.owner.shopId,
    orderId,
    itemId: item.id,
    afterSalesStatus: isReturn ? 2 : 1,
  })
  // Each decision needs a `requestToken`, which is read from the request's details just before. A
  // return has two decisions and therefore fetches a token twice.
  const decide = async (path: string, decision: object) => {
    const { requestToken } = await ask('GET', `/mall/afterSales/${afterSalesId}`)
    const body = { afterSalesId, agree: true, ...decision }
    await ask('POST', `/mall/${path}/handler?requestToken=${requestToken}`, body)
  }
  // For a return, the shop first confirms that the goods are back. Only then does the request
  // reach the step that pays the money.
  if (isReturn)
    await decide('refundsProduct', { receivedOrNot: true, returnOrNot: true, afterReason: '同意', ...fields })
  // By default the full price of the first item goes back by way 1. `fields` may change both, e.g.
  // 12 yuan by way 2, which is to the customer's balance.
  await decide('orderrefunds', { refundAmount: item.paymentPrice, amountBackType: 1, ...fields })
}

const cancel = ({ id }: Placed) => ask('PUT', `/mall/orderinfo/cancel/${id}`)

// `payOnline` works synchronously, so the comma runs it to its end before the promise of the
// second step is returned. Status 1 is an order that still waits for its goods, 4 one whose goods
// have been received.
test.each<[what: string, end: (placed: Placed) => Promise<void>]>([
  ['cancelled unpaid', cancel],
  ['cancelled', async (placed) => (payOnline(placed, 1), cancel(placed))],
  ['refunded', async (placed) => (payOnline(placed, 1), grant(placed, false))],
  ['returned', async (placed) => (payOnline(placed, 4), grant(placed, true))],
])('an order that is %s leaves the books as they were', async (_, end) => {
  const morning = await books()
  // The order uses the coupon, so each ending must give back the coupon along with 2 pieces of
  // stock, the points and, where it was paid, 107 yuan on the card.
  await end(await order(2, withCoupon()))
  expect(await books()).toEqual(morning)
})

test('goods of a cancelled order that are in a parcel already are not sold once more', async () => {
  const { milk } = scene
  const eggs = store.goods.rows.find(({ name }) => name.startsWith('可生食鸡蛋'))!
  // Stock is converted to a number because the rows may hold it as text, while the expectation
  // below subtracts from it.
  const stocks = () => [milk, eggs].map(({ skus }) => Number(skus[0]!.stock))
  const [milks, boxes] = stocks() as [number, number]
  const skus = [milk, eggs].map((one) => ({ spuId: one.id, skuId: one.skus[0]!.id, quantity: 1 }))
  const placed = await order(0, { skus })
  store.orders.change({ id: placed.id, deliveryWay: 1 })
  pay(store, placed.id, { status: 1 })
  // Only the first item, the milk, is sent. The eggs stay in the shop, so the order is partly
  // under way when it is cancelled.
  await ask('POST', '/mall/orderinfo/sendGoods', {
    ...{ orderId: placed.id, orderItemIds: [placed.listOrderItem[0].id] },
    ...{ logisticsCode: 'SF', logisticsNo: 'SF1', remark: '' },
  })
  await cancel(placed)
  // The eggs return to the stock, but the milk is gone with the parcel. The customer still gets
  // the price of both back: 56 + 45.80 = 101.80 yuan.
  expect(stocks()).toEqual([milks - 1, boxes])
  expect(store.orders.get(placed.id)).toMatchObject({ refundAmount: 101.8 })
})

test('nobody has to decide on a refund whose order was cancelled', async () => {
  const placed = await order(1)
  pay(store, placed.id, { status: 1 })
  const asked = { shopId: scene.owner.shopId, orderId: placed.id, itemId: placed.listOrderItem[0].id }
  const { id } = store.afterSales.add({ ...store.afterSales.rows[0], ...asked, afterSalesStatus: 1 })
  await cancel(placed)
  // Cancelling repays the order, so it also has to close the open request. If that stayed
  // undecided, the shop could grant the same 56 yuan again.
  expect(store.afterSales.get(id)).toMatchObject({ statusDesc: '已退款', refundAmount: 56 })
})

test('no money goes to a card that is void by now: what it has paid is added to the balance', async () => {
  const { card, customer } = scene
  const placed = await order(1)
  payOnline(placed, 1)
  // The top-up is requested while the card is valid and paid after it has become void. This order
  // of steps shows that the card is checked again at payment.
  const topUp = { id: card.id, userId: customer.id, amount: '200' }
  const outTradeNo = await ask('POST', '/mall/rechargecard/user/recharge', topUp)
  card.status = -1
  await expect(settle(outTradeNo)).rejects.toThrow('该卡已失效')
  // These values are read after the refused payment, so the comparison below covers the effect of
  // the cancellation alone.
  const [{ balance }, { remainAmount }] = [customer, card]
  await cancel(placed)
  expect([customer.balance, card.remainAmount]).toEqual([balance + 56, remainAmount])
})

test('goods with the empty form of a pack, as the app adds them, can be paid for', async () => {
  Object.assign(scene.milk, { couponExp: { couponInfos: [{ id: '', name: '', count: '' }] } })
  const placed = await order(1)
  // Payment is the step that hands out a pack's coupons, so it has to cope with an entry that
  // names none.
  expect(pay(store, placed.id, { status: 1 })).toMatchObject({ isPay: '1' })
})

test('whoever pays for a pack of coupons has them until the order is cancelled', async () => {
  const { customer, owner } = scene
  const held = () => store.couponUsers.rows.filter((one) => one.userId === customer.id && !one.status).length
  const before = held()
  const pack = store.goods.rows.find((one) => one.goodsType === 3 && one.shopId === owner.shopId)!
  const placed = await order(2, { skus: [{ spuId: pack.id, skuId: pack.skus[0]!.id, quantity: 2 }] })
  // An unpaid order brings no coupons yet; they come with the payment below.
  expect(held()).toBe(before)
  pay(store, placed.id, { status: 1 })
  // One coupon is expected for each entry of the pack, times the 2 packs in the order.
  expect(held()).toBe(before + 2 * pack.couponExp.couponInfos.length)
  await cancel(placed)
  expect(held()).toBe(before)
})

test.each([
  ['has received', 4],
  ['waits for', 1],
])('what a customer %s is sold though a part of his money goes back, to his balance', async (_, status) => {
  const { customer } = scene
  const [morning, { balance }] = [await books(), customer]
  const placed = await order(2)
  pay(store, placed.id, { status })
  // `returnOrNot: false` overrides the default of `grant`: the customer keeps the goods although
  // the refund goes through the steps of a return when he has received them. The 12 yuan go to his
  // balance by way 2.
  await grant(placed, status === 4, { returnOrNot: false, refundAmount: 12, amountBackType: 2 })
  expect(customer.balance).toBe(balance + 12)
  // A partial refund must not end the order. It keeps its status, and the item doesn't count as
  // refunded.
  expect(store.orders.get(placed.id)).toMatchObject({ status, listOrderItem: [{ isRefunded: false }] })
  // Both pieces stay sold. Points and turnover follow the money that remains with the shop: 112 -
  // 12 = 100.
  expect(await books()).toMatchObject({
    stock: morning.stock - 2,
    sold: morning.sold + 2,
    onCard: morning.onCard,
    points: morning.points + 100,
    turnover: expect.closeTo(morning.turnover + 100),
  })
})

// Two pieces cost 112 yuan. A random reduction from 3 to 9 leaves 103 to 109, a coupon for one
// piece leaves 56, and one that isn't valid yet leaves the full 112.
test.each([
  ['a random amount', { type: 1, reduceAmountFlag: 2, reduceAmountDown: 3, reduceAmountUp: 9 }, [103, 109]],
  ['one piece', { type: 3 }, [56, 56]],
  [
    'nothing before its first day',
    { reduceAmount: 9, expireType: 2, validBeginTime: '2098-01-01 00:00:00' },
    [112, 112],
  ],
])('a coupon takes %s off the cart, and the same off the order', async (_, worth, [least, most]) => {
  const { coupon, customer, milk } = scene
  // `worth` is spread last, so it replaces the reduction of 0. Without that 0, the 5 yuan of the
  // copied coupon could mix with the kind under test.
  const { id: couponId } = store.coupons.add({
    ...store.coupons.get(coupon.couponId),
    ...{ reduceAmount: 0, spuIds: [milk.id], ...worth },
  })
  const { id } = store.couponUsers.add({ ...coupon, couponId })
  const skuItems = [{ spuId: milk.id, skuId: milk.skus[0]!.id, num: 2 }]
  const cart = { userId: customer.id, skuItems, userShopCouponId: [id] }
  const { payAmount } = await ask('POST', '/mall/orderinfo/computePrice', cart)
  expect(payAmount).toBeGreaterThanOrEqual(least!)
  expect(payAmount).toBeLessThanOrEqual(most!)
  // The order must cost exactly what the cart has shown. For the random coupon this means that the
  // amount may not be drawn again at each calculation.
  expect((await order(2, { userShopCouponId: [id] })).paymentPrice).toBe(payAmount)
})

test('what a clerk who has left was booked for is credited to whoever the shop names', async () => {
  const { appointments, subjects, users } = store
  const booked = appointments.rows.find(({ status }) => status === 2)!
  const { subject_id } = subjects.get(booked.appoint_id)
  const clerk = users.get(subject_id)
  // Returns whom the booking names and whether the clerk is among the staff that the shop can
  // choose from.
  const named = async () => {
    const { shopStaffId } = await ask('GET', `/workorder/appointOrder/detail?orderId=${booked.id}`)
    const path = `/workorder/appointShopStaff/adminGetShopStaff?shopId=${booked.shop_id}`
    const staff: { staffId: string }[] = await ask('GET', path)
    return [shopStaffId, staff.some(({ staffId }) => staffId === clerk.id)]
  }
  expect(await named()).toEqual([clerk.id, true])
  clerk.closed = true
  // Once the account is closed, the booking names nobody, and the clerk can't be chosen again. The
  // row of the booking itself isn't touched by the test.
  expect(await named()).toEqual([null, false])
})

test('a coupon that expires overnight pays for nothing the next day', async () => {
  const { coupon, customer, milk } = scene
  const cart = { userId: customer.id, skuItems: [{ spuId: milk.id, skuId: milk.skus[0]!.id, num: 1 }] }
  // The large page size keeps the coupon from being missed just because it stands on a later page.
  const offered = async () => {
    const asked = { userId: customer.id, spus: [{ spuId: milk.id }], size: 99 }
    const { records } = await ask('POST', '/mall/coupon/new/beforeorder/list', asked)
    return records.some((one: { couponUser: { id: string } }) => one.couponUser.id === coupon.id)
  }
  const due = async () =>
    (await ask('POST', '/mall/orderinfo/computePrice', { ...cart, ...withCoupon() })).payAmount
  expect([await offered(), await due()]).toEqual([true, 51])
  // Only the expiry time changes, not the status, so both the list and the price have to compare
  // the time themselves. The price goes from 56 - 5 = 51 back to 56.
  coupon.expireTime = daysAgo(1, 0.9)
  expect([await offered(), await due()]).toEqual([false, 56])
})

/** A promotion that runs today on milk for 56 yuan and eggs for 45.80, unless the fields say something else. */
async function promote(fields: object) {
  const { owner, milk } = scene
  const eggs = store.goods.rows.find(({ name }) => name.startsWith('可生食鸡蛋'))!
  // The samples have promotions of their own.
  store.promotions.rows.length = 0
  // By default each full 100 yuan brings 10 off. Later fields win, so a case names just what
  // differs from this.
  await ask('POST', '/mall/marketActivity', {
    ...{ type: 1, name: '满减', beginTime: '2020-01-01 00:00:00', endTime: '2099-01-01 00:00:00' },
    ...{ condition: 1, costType: 1, rules: [{ condition: '100', value: '10' }] },
    ...{ spuType: 1, spuIds: [milk.id, eggs.id], shopIds: [owner.shopId], area: [], adaptUser: 1 },
    useRule: { danping: false, coupon: false },
    ...fields,
  })
  const piece = (one: typeof milk, quantity: number) => ({ spuId: one.id, skuId: one.skus[0]!.id, quantity })
  // The result is a function that fills the cart. It leaves out goods with a quantity of 0, so
  // that `(1)` orders milk alone and no empty line for eggs.
  return (milks: number, boxes = 0) =>
    [piece(milk, milks), piece(eggs, boxes)].filter(({ quantity }) => quantity)
}

/**
 * The values are tenths of the price: 2 pieces cost 9 tenths, 4 pieces 7.5 tenths.
 */
const tiers = [
  { condition: '2', value: '9' },
  { condition: '4', value: '7.5' },
]

// `off` is what the promotion should take. 4 pieces of milk cost 224 yuan and reach 100 twice, so
// 20 go off, or 10 with `costType` 2. The tiers give 112 × 0.1 = 11.2 and 224 × 0.25 = 56. Type 3
// halves one second piece, 28; type 4 makes the second piece of each kind free.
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
  const skus = (await promote(fields))(milks, boxes)
  const { listOrderItem, paymentPrice } = await order(0, { skus })
  expect(paymentPrice).toBeCloseTo(56 * milks + 45.8 * boxes - off, 5)
  const paid = listOrderItem.reduce(
    (sum: number, item: { paymentPrice: number }) => sum + item.paymentPrice,
    0,
  )
  // The reduction is divided among the items, and their prices must still add up to that of the
  // order, because refunds are made by item.
  expect(paid).toBeCloseTo(paymentPrice, 5)
})

test('promotions meet on the same goods, and coupons join them, only where they may', async () => {
  // This promotion may be joined by coupons but not by other promotions. The second one, 10 off
  // each 100 yuan, is a copy and has the same rule.
  const skus = (await promote({ type: 3, useRule: { danping: false, coupon: true } }))(2, 1)
  const [half] = store.promotions.rows
  const full = store.promotions.add({ ...half, type: 1 })
  const { paymentPrice } = await order(0, { skus, ...withCoupon() })
  // The goods cost 157.80 yuan. Of the two promotions only the better one applies, 28 instead of
  // 10, and the coupon takes another 5.
  expect(paymentPrice).toBeCloseTo(56 + 28 + 45.8 - 5, 5)
  // The order above has used the coupon. It is made available again so that the next order can't
  // be refused for that reason.
  scene.coupon.status = 0
  for (const one of [half!, full]) one.useRule = { danping: true, coupon: false }
  // Now both promotions apply, 28 + 10, and the coupon is left out. It isn't refused but ignored,
  // and has to stay unused, as the last line checks.
  expect((await order(0, { skus, ...withCoupon() })).paymentPrice).toBeCloseTo(56 + 28 + 45.8 - 10, 5)
  expect(scene.coupon.status).toBe(0)
})

test('group buying can be closed once its goods cost less', async () => {
  const { milk, owner } = scene
  const groupon = await ask('POST', '/mall/grouponinfo', {
    ...{ shopId: owner.shopId, spuId: milk.id, skuId: milk.skus[0]!.id, grouponPrice: '50', grouponNum: 3 },
    ...{ enable: 1, validBeginTime: '2020-01-01 00:00:00', validEndTime: '2099-01-01 00:00:00' },
  })
  // The normal price falls below the group price of 50 yuan. Opening is then refused, but closing
  // must still work, or the shop could not end the offer.
  milk.skus[0]!.salesPrice = '48'
  await ask('PUT', '/mall/grouponinfo', { ...groupon, enable: 0 })
  await expect(ask('PUT', '/mall/grouponinfo', { ...groupon, enable: 1 })).rejects.toThrow('不能高于')
})

test('a bundle of services is a card for its buyer, until its order is cancelled', async () => {
  const { customer } = scene
  const bundle = store.goods.rows.find(({ name }) => name === '养发月卡')!
  // The bundle belongs to another shop, so both the customer and the signed-in user move there.
  // The card and the coupon of the scene stay with the old shop and aren't used here.
  customer.shopId = bundle.shopId
  scene.owner = store.users.rows.find(({ shopId, type }) => shopId === bundle.shopId && type === '2')!
  const services = async (): Promise<{ id: string; rightId: string; num: number }[]> =>
    (await ask('GET', `/mall/rechargecard/user/info/${customer.id}`)).flatMap(
      (card: { serviceRights: object[] }) => card.serviceRights,
    )
  const before = await services()
  const piece = { spuId: bundle.id, skuId: bundle.skus[0]!.id, quantity: 2 }
  const sale = await order(0, { skus: [piece] })
  // The services come with the payment, not with the order.
  expect(await services()).toEqual(before)
  await settle(sale.orderNo)
  sale.status = 1
  // New cards are appended, so whatever follows the earlier services was brought by this purchase.
  const brought = (await services()).slice(before.length)
  const { spus } = bundle.packageExp
  // Two bundles bring each service twice, as separate entries with their own count instead of one
  // entry with the double count.
  expect(brought.map(({ rightId, num }) => [rightId, num])).toEqual(
    [...spus, ...spus].map(({ id, count }) => [id, count]),
  )

  const undo = () => {
    const orderItems = sale.listOrderItem.map(({ id }: { id: string }) => ({ orderItemId: id, num: 2 }))
    return ask('POST', '/mall/order-record/cancel', { orderId: sale.id, orderItems })
  }
  // A held service has an `id` of its own, which is passed as `packageId` to pay with it.
  // `rightId` is the goods that it stands for.
  const [{ id: packageId, rightId: spuId }] = brought as [(typeof brought)[number]]
  const skuId = store.goods.get(spuId).skus[0]!.id
  const { spent } = customer
  const use = await order(0, { skus: [{ spuId, skuId, quantity: 1, packageId }] })
  // Nobody rises to a level by money that has counted for it already.
  expect(customer.spent).toBe(spent)
  // A bundle can't be given back while one of its services is used. Cancelling that use first
  // makes it whole again, so the same call then succeeds.
  await expect(undo()).rejects.toThrow('该客户已使用“养发月卡”，不能取消')
  await cancel(use)
  await undo()
  expect(await services()).toEqual(before)
})

test('a payment for another shop takes nothing off the card of its customer', async () => {
  const { card, owner } = scene
  // The order is placed by its own shop before the owner changes. Otherwise it would belong to the
  // other shop and the payment would be allowed.
  const [{ orderNo }, morning] = [await order(1), card.remainAmount]
  scene.owner = store.users.rows.find(({ shopId, type }) => type === '2' && shopId !== owner.shopId)!
  await expect(settle(orderNo, { payType: '6', relationId: card.cardId })).rejects.toThrow('没有该门店的权限')
  // The refusal must come before the card is charged, since an amount once taken off would stay
  // off.
  expect(card.remainAmount).toBe(morning)
})

test('no new price makes an order cost less than nothing', async () => {
  const placed = await order(2)
  // This takes 100 yuan off the whole order of 112. It remains in force when the price of the item
  // changes afterwards.
  const reduction = { orderInfoParentId: placed.id, discountAmount: 100 }
  await ask('PUT', '/mall/orderinfo/editTotalPayPrice', reduction)
  const reprice = (paymentPrice: number) =>
    ask('PUT', '/mall/orderinfo/editPrice', { id: placed.listOrderItem[0].id, paymentPrice })
  // 99 - 100 would be -1 yuan, so this is refused. With 101 the order costs 101 - 100 = 1 yuan.
  await expect(reprice(99)).rejects.toThrow()
  await reprice(101)
  expect(store.orders.get(placed.id).paymentPrice).toBe(1)
})

test('what a new clerk sells is credited to him, though a colleague has his name', async () => {
  const { owner, customer } = scene
  const { nickName, shopId } = owner
  const all = async (): Promise<{ nickName: string; value: number }[]> =>
    (await ask('GET', `/mall/shopUserPerformanceStat/page?type=1&size=99&shopId=${shopId}`)).records
  // Owner and clerk have the same name, so this returns one value for each of them. Adding them up
  // by name would give a single value and fail the comparison.
  const ranked = async () =>
    (await all()).filter((one) => one.nickName === nickName).map(({ value }) => value)
  const before = await ranked()
  // The account has no sales yet. Its entry in the statistics therefore appears only after the
  // order below, as a further value of 56.
  const account = newUser({ username: 'new', type: '3', shopId, tenantId: owner.tenantId })
  scene.owner = store.users.add({ ...account, nickName })
  const { orderNo: outTradeNo } = await order(1, { userId: customer.id })
  await settle(outTradeNo)
  expect(await ranked()).toEqual([...before, 56])

  // He finds whom he has served among his customers.
  const query = new URLSearchParams({ shopId, queryShopMemberBindUser: '1', shopUserId: scene.owner.id })
  const { records } = await ask('GET', `/mall/users/search/my?${query}`)
  expect(records.map(({ id }: Order) => id)).toContain(customer.id)

  // What was ordered online is credited to nobody, until somebody is named as having served.
  const evening = await all()
  const { createTime } = store.orders.rows.at(-1)!
  const booked = store.orders.rows.find((one) => one.shopId === shopId && one.status === 1)!
  // A sample order gets the time of the order just placed, so that it falls into the period of the
  // statistics. Having no seller, it still must not change them.
  Object.assign(booked, { createTime, paymentPrice: 100 })
  expect(await all()).toEqual(evening)
  await ask('POST', `/mall/orderinfo/done/${booked.id}`, { verifyUserId: scene.owner.id })
  // Once the clerk is named as having served, its 100 yuan join his 56.
  expect((await ranked()).at(-1)).toBe(156)
})

test('a service that was not had can be had again, and the card tells of those that were', async () => {
  const card = store.userCards.rows.find(({ remainNum }) => remainNum)!
  scene.owner = store.users.rows.find(({ shopId, type }) => shopId === card.shopId && type === '2')!
  const [right] = card.serviceRights
  const skuId = store.goods.get(right!.rightId).skus[0]!.id
  const skus = [{ spuId: right!.rightId, skuId, quantity: 1, packageId: right!.id }]
  // `left` and `total` are copied before the first order. The log belongs to the customer's own
  // card and lists its uses.
  const [left, log] = [card.remainNum, `/das/front/card/${card.userId}/log/${card.id}`]
  const { total } = await ask('GET', log)
  const { data } = await ask('POST', '/mall/orderinfo/agentOrder', { userId: card.userId, skus })
  // The service is taken off the card when the order is placed, so it can't be promised twice.
  // Cancelling puts it back.
  expect(card.remainNum).toBe(left - 1)
  await cancel(data)
  expect(card.remainNum).toBe(left)
  // A use that was cancelled must leave no entry in the log.
  expect(await ask('GET', log)).toMatchObject({ total })

  const { data: had } = await ask('POST', '/mall/orderinfo/agentOrder', { userId: card.userId, skus })
  // Taking the goods completes the order, which makes it a use that the log shows, with the
  // signed-in user as the one who has served.
  await ask('PUT', `/mall/orderinfo/takegoods/${had.id}`)
  const [use] = (await ask('GET', log)).records
  expect(use).toMatchObject({ serviceName: right!.rightName, staffName: scene.owner.nickName })
})

test('a service from a card counts for whoever has served, by its part of what the card has cost', async () => {
  // The number of remaining services is part of the search, because the value of one use below is
  // computed from it.
  const card = store.userCards.rows.find((one) => one.cardName === '剪发10次卡' && one.remainNum === 20)!
  const [right] = card.serviceRights
  const staff = store.users.rows.filter(({ shopId }) => shopId === card.shopId)
  scene.owner = staff.find(({ type }) => type === '2')!
  const server = staff.find(({ nickName }) => nickName === '何雨桐')!
  // Reads the value of services used from cards, type 13, for the clerk who serves. It needs his
  // entry to be in the list even before he has served.
  const used = async () => {
    const query = `type=13&filterDataType=1&size=99&shopId=${card.shopId}`
    const { records } = await ask('GET', `/mall/shopUserPerformanceStat/page?${query}`)
    return records.find((one: { nickName: string }) => one.nickName === server.nickName).value
  }
  const before = await used()
  const skuId = store.goods.get(right!.rightId).skus[0]!.id
  const skus = [{ spuId: right!.rightId, skuId, quantity: 1, packageId: right!.id }]
  const had = await order(0, { userId: card.userId, skus })
  await ask('POST', `/mall/orderinfo/done/${had.id}`, { verifyUserId: server.id })
  // The card has cost 880 yuan for 20 services, so one use counts as 880 / 20 = 44 yuan for the
  // clerk, although nothing is paid at that moment.
  expect(await used()).toBeCloseTo(before + 880 / 20)
  await ask('POST', '/mall/order-record/cancel', {
    orderId: had.id,
    orderItems: had.listOrderItem.map(({ id }: { id: string }) => ({ orderItemId: id, num: 1 })),
  })
  // Cancelling a completed order takes the value away from the clerk again.
  expect(await used()).toBeCloseTo(before)
  // Services are counted by number. The card's money has to stay at 880 yuan, because using a
  // service isn't a payment.
  expect(card).toMatchObject({ remainAmount: 880, consumPrice: 0 })
})

test('what a customer has paid adds up by the kinds of what he has bought', async () => {
  const { card, customer } = scene
  await settle((await order(1)).orderNo, { payType: '6', relationId: card.cardId })
  const { id: orderInfoParentId, orderNo } = await order(1)
  // The reduction applies to the whole order, 56 - 6 = 50 yuan, and to no single item. The amounts
  // by category have to take their share of it, or they would exceed the total.
  await ask('PUT', '/mall/orderinfo/editTotalPayPrice', { orderInfoParentId, discountAmount: 6 })
  await settle(orderNo)
  const { amount, firstCategoryStat } = (await ask('GET', `/mall/user/profile?id=${customer.id}`)).comsume
  const parts: { amount: number }[] = firstCategoryStat
  expect(parts.reduce((sum, part) => sum + part.amount, 0)).toBeCloseTo(amount)
})

test('goods are got ready for those who fetch them, until these are told', async () => {
  const waiting = store.orders.rows.filter(({ status, orderType }) => status === 13 && orderType === 1)
  // Orders that are sent in a parcel, `deliveryWay` 1, must not wait for pick-up.
  expect(waiting.filter(({ deliveryWay }) => deliveryWay === 1)).toEqual([])
  const [first, second, other] = waiting as [Order, Order, Order]
  // Two of them are for one customer.
  store.orders.change({ id: second.id, userPhone: first.userPhone })
  // The message names only a phone number, not an order. The back end has to find out itself which
  // waiting order it is about.
  const tell = () => ask('POST', '/upms/phone/sendMsg', { phone: first.userPhone, ...settings.pickUpNotice })
  await ask('POST', `/mall/orderinfo/readyCompleted/${first.orderNo}/${first.afhalenId}`)
  await tell()
  // One message releases one order, and the one marked as ready comes first. The second order of
  // the same phone number keeps waiting.
  expect([first.status, second.status]).toEqual([1, 13])
  await tell()
  // The next message releases the second order even though it wasn't marked as ready. The order
  // with another phone number isn't affected.
  expect([first.status, second.status, other.status]).toEqual([1, 1, 13])
})

test('the board tells what the counter sells, tops up and gives back', async () => {
  const { card, customer, owner } = scene
  const read = async () => (await ask('GET', `/mall/operatedashboard?shopId=${owner.shopId}&type=2`))[0]
  const morning = await read()
  const own = store.cards.get(card.cardId)
  const topUp = { id: card.id, userId: customer.id, amount: '200' }
  // A top-up returns its payment number directly, whereas buying a card returns an object with
  // `orderNo`.
  await settle(await ask('POST', '/mall/rechargecard/user/recharge', topUp), { payType: '3' })
  const bought = { cardId: own.id, userId: customer.id }
  await settle((await ask('POST', '/mall/rechargecard/user/buy', bought)).orderNo, { payType: '3' })
  const quick = await ask('POST', '/mall/orderinfo/createOrder', {
    name: '快速收银',
    orderType: 14,
    orderTypeName: '快速收银',
    userId: customer.id,
    items: [{ itemName: '快速收银', shopId: owner.shopId, payAmount: '30', num: 1 }],
  })
  // The quick sale of 30 yuan has no goods behind it. Paid with the card, it should count as card
  // use and not as income of the cashier.
  await settle(quick.orderNo, { payType: '6', relationId: card.cardId })
  const placed = await order(2)
  payOnline(placed, 1)
  await grant(placed, false, { refundAmount: 12 })

  const evening = await read()
  // Compares evening and morning field by field, rounded to cents, because the samples already
  // contribute to the board and differences of decimals aren't exact.
  const change = Object.fromEntries(
    Object.keys(morning).map((name) => [name, Math.round(100 * (evening[name] - morning[name])) / 100]),
  )
  const price = Number(own.amount)
  // Income is new money only: the top-up of 200 yuan and the card's price. Payments with the card
  // are listed apart, 112 - 12 = 100 for goods and 30 for the quick sale, and the refund reduces
  // the former because it went back to the card. The 4 orders are top-up, card, quick sale and
  // goods.
  expect(change).toMatchObject({
    dayIncome: 200 + price,
    goodsIncome: 0,
    cardIncome: price,
    rechargeIncome: 200,
    cashierIncome: 0,
    refundAmount: 0,
    goodsCardPayIncome: 100,
    cashierCardPayIncome: 30,
    payOrderCount: 4,
    buyCardOrderCount: 1,
    chargeOrderCount: 1,
    refundOrderCount: 1,
  })
})

test('what was paid for a card can be taken back with its gifts, as long as all of it is there', async () => {
  const { card, customer } = scene
  const { coupons, couponUsers, userCards } = store
  // Sums up all coupons in stock and all cards, so that a gift left behind anywhere shows as a
  // difference.
  const holdings = () => ({
    points: customer.pointsCurrent,
    coupons: couponUsers.rows.filter(({ userId }) => userId === customer.id).length,
    stock: coupons.rows.reduce((sum, { allStock }) => sum + allStock, 0),
    onCards: userCards.rows.reduce((sum, { remainAmount }) => sum + remainAmount, 0),
  })
  const morning = holdings()
  // Takes back the whole quantity of an order, which is found by its number because a top-up
  // returns nothing else.
  const undo = (orderNo: string) => {
    const { id: orderId, listOrderItem } = store.orders.rows.find((one) => one.orderNo === orderNo)!
    const orderItems = listOrderItem.map(({ id, quantity: num }) => ({ orderItemId: id, num }))
    return ask('POST', '/mall/order-record/cancel', { orderId, orderItems })
  }

  const { orderNo } = await ask('POST', '/mall/rechargecard/user/buy', {
    cardId: card.cardId,
    userId: customer.id,
  })
  await settle(orderNo)
  const bought = userCards.rows.at(-1)!
  expect(holdings()).toEqual({
    // Half a thousand yuan, and the gift.
    points: morning.points + bought.amount + bought.points,
    coupons: morning.coupons + 2,
    stock: morning.stock - 2,
    onCards: morning.onCards + bought.remainAmount,
  })

  const before = holdings()
  const { records } = await ask('GET', `/mall/investOption/card/page?cardId=${card.cardId}&size=99`)
  const { id: investOptionId } = records.find((one: { coupons: object[] }) => one.coupons.length)
  const topUp = { id: bought.id, userId: customer.id, investOptionId }
  const recharge: string = await ask('POST', '/mall/rechargecard/user/recharge', topUp)
  await settle(recharge)
  // The top-up lies on the bought card, so the purchase can only be taken back after it. The rest
  // of the test undoes the two in reverse order.
  await expect(undo(orderNo)).rejects.toThrow('该卡已充值，不能取消')

  // With 600 yuan missing, the card no longer holds all that the top-up has brought. The amount is
  // restored at once, so that the next refusal can only come from the coupon.
  bought.remainAmount -= 600
  await expect(undo(recharge)).rejects.toThrow('不能取消')
  bought.remainAmount += 600
  // Coupons are appended, so the last one is a gift of the top-up.
  const gift = couponUsers.rows.at(-1)!
  gift.status = 1
  await expect(undo(recharge)).rejects.toThrow('该客户已使用赠送的优惠券')
  gift.status = 0
  await undo(recharge)
  // The refused attempts must have changed nothing, or the holdings would differ here after the
  // successful one.
  expect(holdings()).toEqual(before)
  await undo(orderNo)
  expect(holdings()).toEqual(morning)
})

/** Prices of a shop, its counter and its payments go by the same rule. */
test.each<[what: string, fields: object, refusal: string]>([
  ['its own shop', {}, ''],
  ['its own shop after its last day', { endTime: '2020-01-01 00:00:00' }, '该卡已失效'],
  ['another shop', { shopId: 'salon' }, '该卡仅限售卡门店使用'],
  ['a shop that is not joint', { shopId: 'salon', scope: 4 }, '该卡仅限联营门店使用'],
  ['a joint shop', { shopId: 'restaurant', scope: 4 }, ''],
])('a card in %s', async (_, fields, refusal) => {
  const { card, customer, milk, owner } = scene
  // The table of cases is written before any store exists, so it uses the names `salon` and
  // `restaurant`, which are replaced by the ids of the second and third seller here. A case
  // without a shop leaves the card's own.
  const [, salon, restaurant] = store.sellers
  const places: Record<string, string> = { salon: salon!.id, restaurant: restaurant!.id }
  Object.assign(card, fields, 'shopId' in fields && { shopId: places[String(fields.shopId)] })
  // Other cards of the customer could also be offered or lower the price. They are made void so
  // that the result depends on this card alone.
  for (const one of store.userCards.rows) if (one !== card && one.userId === customer.id) one.status = -1

  const offered = await ask('GET', `/mall/rechargecard/user/info/${customer.id}`)
  expect(offered).toHaveLength(refusal ? 0 : 1)
  const { spuSpecVos } = await ask('GET', `/mall/consignment/goodsSpu/${milk.id}?userId=${customer.id}`)
  // A valid card brings a member price of 53.20 yuan, 95 % of 56. A card that the counter would
  // refuse must not promise it.
  expect(spuSpecVos[0].marketPrice).toBe(refusal ? undefined : 53.2)

  const owed = `/mall/card/crossbill/total?fromShopId=${owner.shopId}`
  const { receiveAmount } = await ask('GET', owed)
  const { orderNo } = await order(1)
  const payment = settle(orderNo, { payType: '6', relationId: card.cardId })
  if (refusal) await expect(payment).rejects.toThrow(refusal)
  else await payment
  // Only a card sold by another shop creates a debt between shops. The shop that accepts it is
  // then owed the full 56 yuan.
  const isJoint = !refusal && card.shopId !== owner.shopId
  expect((await ask('GET', owed)).receiveAmount).toBeCloseTo(receiveAmount + (isJoint ? 56 : 0))
})

test('a customer rises to a level once he has spent enough, and gets its gifts once', async () => {
  const { customer, owner } = scene
  const [plain, silver] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
  customer.userLevelId = plain!.id
  // Only this level gets a threshold again, after the preparation has removed those of all levels.
  Object.assign(silver!, { consumeAmount: 100 })
  // Counts the changes of exactly 100 points, the gift of the level. The orders bring other
  // amounts, so they don't disturb the count.
  const gifts = () =>
    store.pointsChanges.rows.filter(({ userId, points }) => userId === customer.id && points === 100).length
  const before = gifts()
  // What he gets back of earlier days had not counted.
  await cancel(Object.assign(store.orders.get((await order(3)).id), { isPay: '1', status: 1 }))
  const standing = []
  while (standing.length < 3) {
    payOnline(await order(1), 3)
    standing.push([customer.userLevelId, gifts() - before])
  }
  // The customer has spent 56, 112 and 168 yuan after the three orders. The second passes the
  // threshold of 100; the third leaves him on the level and must not bring the gift again.
  expect(standing).toEqual([
    [plain!.id, 0],
    [silver!.id, 1],
    [silver!.id, 1],
  ])
})

test('a level goes with the money that has brought it, and so do the points that have paid', async () => {
  const { customer, milk, owner } = scene
  const [plain, silver] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
  customer.userLevelId = plain!.id
  Object.assign(silver!, { consumeAmount: 50 })
  // Up to 10 % of the price can be paid with points worth 0.10 yuan each: 5.60 yuan off 56 make 56
  // points and leave 50.40 to pay.
  Object.assign(milk, { pointsDeductSwitch: 1, pointsDeductScale: 10, pointsDeductAmount: 0.1 })
  // The customers' endpoint gets no `userId` in its body. Linking the signed-in account to the
  // customer makes the order his.
  owner.userId = customer.id
  const standing = () => [customer.userLevelId, customer.pointsCurrent, store.couponUsers.rows.length]
  const morning = standing()
  // Both ways of giving the money back run one after the other on the same store, so the first
  // must restore everything for the second to start from the same standing.
  for (const giveBack of [cancel, (placed: Order) => grant(placed, false)]) {
    const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity: 1, paymentPrice: 50.4 }]
    await ask('POST', '/mallapi/orderinfo/new', { enablePoint: true, skus })
    const placed = store.orders.rows.at(-1)!
    expect(placed.paymentPoints).toBe(56)
    payOnline(placed, 1)
    // The 50.40 yuan paid are just enough for the threshold of 50.
    expect(customer.userLevelId).toBe(silver!.id)
    await giveBack(placed)
    // The 56 points spent come back, and the points and gifts that the order has brought are
    // withdrawn.
    expect(standing()).toEqual(morning)
  }
})

test('nobody earns a commission with customers whom the shop does not know', async () => {
  // This is the customer record that the counter uses for buyers without an account.
  const stranger = await ask('GET', '/mall/userinfo/getSysDefault')
  expect(createTeam(store).leaderOf(stranger.id)).toBeUndefined()
})

test('no commission is paid for an order that was given back before', async () => {
  // Switches the user of the following requests by name. `void` discards the assigned record.
  const as = (name: string) => void (scene.owner = store.users.rows.find((one) => one.username === name)!)
  const offered = async () => (await ask('GET', '/das/front/withdraw/request')).records
  as('agent')
  const [{ id, orderId }] = await offered()
  await ask('POST', '/das/front/withdraw/request', { ids: [id], bankAccount: '招商银行' })
  // The `orderId` of a commission holds the order's number, so it is compared with `orderNo` and
  // not with `id`.
  const order = store.orders.rows.find(({ orderNo }) => orderNo === orderId)!
  // The order is given back after the commission was requested but before it is approved, so the
  // check has to happen again at approval.
  store.orders.change({ id: order.id, refundAmount: order.paymentPrice })

  as('admin')
  const decide = (result: boolean) =>
    ask('POST', '/das/admin/withdraw/approve', { id: store.withdrawals.rows.at(-1)!.id, result })
  await expect(decide(true)).rejects.toThrow('申请中有订单已退款')
  // Refusing must still be possible, or the request would stay open for good. The commission isn't
  // offered to the agent again afterwards.
  await decide(false)
  as('agent')
  expect(await offered()).not.toContainEqual(expect.objectContaining({ id }))
})

test.each([
  ['first', [0, 1, 2]],
  ['last', [2, 1, 0]],
])('of several orders that go back, the %s one first, no level and no gift stays', async (_, places) => {
  // The three orders add up to 168 yuan, enough for the 150 of `gold`. One cancellation leaves
  // 112, which is `silver`, and with none left the customer is back at `plain`. This has to hold
  // whichever order brought the level.
  const { customer, owner } = scene
  const [plain, silver, gold] = store.levels.rows.filter(({ shopId }) => shopId === owner.shopId)
  customer.userLevelId = plain!.id
  Object.assign(silver!, { consumeAmount: 50 })
  Object.assign(gold!, { consumeAmount: 150 })
  const standing = () => [customer.userLevelId, customer.pointsCurrent, store.couponUsers.rows.length]
  const morning = standing()
  const placed = [await order(1), await order(1), await order(1)]
  for (const one of placed) payOnline(one, 1)
  expect(customer.userLevelId).toBe(gold!.id)
  await cancel(placed[places[0]!])
  expect(customer.userLevelId).toBe(silver!.id)
  for (const place of places.slice(1)) await cancel(placed[place])
  expect(standing()).toEqual(morning)
})

test('nobody gets his money back for a card that he has exchanged', async () => {
  const { card, customer } = scene
  const { orderNo } = await ask('POST', '/mall/rechargecard/user/buy', {
    cardId: card.cardId,
    userId: customer.id,
  })
  // The customer is about to hold two cards of the same kind, and the exchange names the old one
  // by its kind. With the earlier card void, it can only mean the one just bought.
  card.status = -1
  await settle(orderNo)
  // Whatever he has got for it, and be it one of the same price.
  const exchange = { cardId: card.cardId, userId: customer.id, oldCardId: card.cardId }
  await ask('POST', '/mall/rechargecard/user', exchange)
  const sale = store.orders.rows.find((one) => one.orderNo === orderNo)!
  // The stored order gets the status of a paid one that can be cancelled, so that the refusal
  // comes from the exchanged card.
  sale.status = 1
  await expect(cancel(sale)).rejects.toThrow('该卡已更换')
})

test('a member pays the price of his level, in its shop alone', async () => {
  const { customer, milk, owner } = scene
  const golden = store.levels.rows.filter(({ name }) => name === '金卡会员')
  const own = golden.find(({ shopId }) => shopId === owner.shopId)!
  // Sets the customer's level before it asks for the price, so the calls must run one after the
  // other. The change remains after the call.
  const priceAt = async ({ id }: (typeof golden)[number]) => {
    customer.userLevelId = id
    const { spuSpecVos } = await ask('GET', `/mall/consignment/goodsSpu/${milk.id}?userId=${customer.id}`)
    return spuSpecVos[0].marketPrice
  }
  expect(await priceAt(own)).toBe(50.4)
  // The level of another shop gives nothing here. What remains is 95 % of 56, the price by the
  // customer's card, instead of 90 %.
  expect(await priceAt(golden.find((level) => level !== own)!)).toBe(53.2)

  customer.userLevelId = own.id
  // `marketId` names the level whose price the cart has shown.
  const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity: 1, marketId: own.id }]
  expect((await order(1, { skus })).paymentPrice).toBe(50.4)
  // He may rise while his goods are in the cart.
  customer.userLevelId = store.levels.rows.find((one) => one.shopId === owner.shopId && one.weights === 3)!.id
  // The current level decides, not the one named in the cart: 85 % of 56 is 47.60 yuan.
  expect((await order(1, { skus })).paymentPrice).toBe(47.6)
})

test('what a shop has sold until yesterday comes to one statement', async () => {
  const statements = async () => (await ask('GET', '/mall/orderStatement/list/page')).records
  const { length } = await statements()
  const { orderNo } = await order(1)
  await settle(orderNo)
  // An order of today belongs to no statement yet.
  expect(await statements()).toHaveLength(length)
  const sale = store.orders.rows.find((one) => one.orderNo === orderNo)!
  // Its customer has it, and never says how he likes it.
  Object.assign(sale, { status: 4, createTime: '2020-01-01 09:00:00' })
  await statements()
  // The list is requested twice because reading it also draws up what is due. The second request
  // must not add the same order again.
  const found = await statements()
  expect(found).toHaveLength(length + 1)
  // The shop gets 99.4 % of 56 yuan, 55.664, rounded to cents.
  expect(found[0]).toMatchObject({ orderNum: 1, totalAmount: 55.66, applyStatus: '0' })

  // What goes back to the customer is not paid to the shop.
  sale.status = 1
  await cancel(sale)
  expect((await statements())[0]).toMatchObject({ totalAmount: 0 })
})

test('whoever has registered with another shop is found in the one where he has bought', async () => {
  const { owner } = scene
  // A phone number is required because the search below uses it as its key.
  const stranger = store.customers.rows.find(({ phone, shopId }) => phone && shopId !== owner.shopId)!
  const query = new URLSearchParams({
    userType: '4',
    shopId: owner.shopId,
    queryShopMemberBindUser: '1',
    shopUserId: owner.id,
    searchKey: stranger.phone,
  })
  const found = async () => (await ask('GET', `/mall/users/search/my?${query}`)).records
  // Before he has bought anything, the search of this shop doesn't find him, even by his exact
  // number.
  expect(await found()).toEqual([])

  const { orderNo } = await order(1, { userId: stranger.id })
  await settle(orderNo)
  // One paid order makes him a customer of this shop, and the figures count what he has bought
  // here.
  expect(await found()).toMatchObject([{ id: stranger.id, orderCount: 1, totalPayAmount: 56 }])
})
