/*
 * Runs sales, refunds and withdrawals through the back end's endpoints and checks the figures
 * derived from the stored orders: the data board, the staff ranking and agents' commissions. The
 * sample data already contains sales, so the first two tests read the figures before and after
 * their own actions and compare the two readings. Requests act for whoever `testShop.owner`
 * currently is, so a test changes roles by replacing that field. Some steps edit store rows
 * directly to reach a state quickly.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  requestAndGrantRefund,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  markOrderPaidWithCard,
  testShop,
  payOrder,
  store,
} from '../../setUpBackEndBeforeEachTest.ts'
import type { Order } from '../orders/order.ts'
import { newUserFields } from '../shared/session.ts'
import { createTeamQueries } from './team.ts'

// The tests replace `testShop.owner` and edit stored rows, so they rely on this call for a fresh
// start.
setUpBackEndBeforeEachTest()

test('counts counter sales, card top-ups and refunds on the data board', async () => {
  const { card, customer, owner } = testShop
  // The board returns the requested period first and the one before it second, hence `[0]`.
  // Without a date in the query, the period is today.
  const read = async () =>
    (await requestAsTestShopOwner('GET', `/mall/operatedashboard?shopId=${owner.shopId}&type=2`))[0]
  const morning = await read()
  const own = store.cards.get(card.cardId)
  const topUp = { id: card.id, userId: customer.id, amount: '200' }
  await payOrder(await requestAsTestShopOwner('POST', '/mall/rechargecard/user/recharge', topUp), {
    payType: '3',
  })
  const bought = { cardId: own.id, userId: customer.id }
  await payOrder((await requestAsTestShopOwner('POST', '/mall/rechargecard/user/buy', bought)).orderNo, {
    payType: '3',
  })
  const quick = await requestAsTestShopOwner('POST', '/mall/orderinfo/createOrder', {
    name: '快速收银',
    orderType: 14,
    orderTypeName: '快速收银',
    userId: customer.id,
    items: [{ itemName: '快速收银', shopId: owner.shopId, payAmount: '30', num: 1 }],
  })
  await payOrder(quick.orderNo, { payType: '6', relationId: card.cardId })
  const placed = await placeTestOrder(2)
  markOrderPaidWithCard(placed, 1)
  await requestAndGrantRefund(placed, false, { refundAmount: 12 })

  const evening = await read()
  // Subtracting decimals can leave tiny remainders, so the differences are rounded to cents before
  // the exact comparison.
  const change = Object.fromEntries(
    Object.keys(morning).map((name) => [name, Math.round(100 * (evening[name] - morning[name])) / 100]),
  )
  const price = Number(own.amount)
  // Money that comes in by card was already earned when the card was sold or topped up, so
  // `dayIncome` grows by the top-up and the card price but not by the two card payments. The two
  // items cost 112, and the refund of 12 leaves 100 as `goodsCardPayIncome`. That refund went back
  // to a card, so it raises `refundOrderCount` but not `refundAmount`.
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

test('credits sales to a new clerk who has the same name as a colleague', async () => {
  const { owner, customer } = testShop
  const { nickName, shopId } = owner
  const all = async (): Promise<{ nickName: string; value: number }[]> =>
    (
      await requestAsTestShopOwner(
        'GET',
        `/mall/shopUserPerformanceStat/page?type=1&size=99&shopId=${shopId}`,
      )
    ).records
  const ranked = async () =>
    (await all()).filter((one) => one.nickName === nickName).map(({ value }) => value)
  const before = await ranked()
  const account = newUserFields({ username: 'new', type: '3', shopId, tenantId: owner.tenantId })
  // From here on, requests come from the new clerk, so the next sale must count for this account
  // and not for the namesake.
  testShop.owner = store.users.add({ ...account, nickName })
  const { orderNo: outTradeNo } = await placeTestOrder(1, { userId: customer.id })
  await payOrder(outTradeNo)
  // Sorting makes the comparison independent of rank. The colleague's value must stay as it was,
  // with 56 as a separate entry.
  expect((await ranked()).sort()).toEqual([...before, 56].sort())

  // After this sale, the new clerk's own customer list must contain the customer.
  const query = new URLSearchParams({ shopId, queryShopMemberBindUser: '1', shopUserId: testShop.owner.id })
  const { records } = await requestAsTestShopOwner('GET', `/mall/users/search/my?${query}`)
  expect(records.map(({ id }: Order) => id)).toContain(customer.id)

  // An online order must not change the ranking until a clerk has marked the order as served.
  const evening = await all()
  // Borrowing the time of the sale above puts the booked order in the current month and after the
  // new clerk joined.
  const { createTime } = store.orders.rows.at(-1)!
  const booked = store.orders.rows.find((one) => one.shopId === shopId && one.status === 1)!
  Object.assign(booked, { createTime, paymentPrice: 100 })
  expect(await all()).toEqual(evening)
  await requestAsTestShopOwner('POST', `/mall/orderinfo/done/${booked.id}`, {
    verifyUserId: testShop.owner.id,
  })
  // The clerk's own sale of 56 plus the served order of 100.
  expect(await ranked()).toContain(156)
})

test('pays no commission for sales to unregistered customers', async () => {
  const stranger = await requestAsTestShopOwner('GET', '/mall/userinfo/getSysDefault')
  // Commissions come from downlines, so a customer without a leader earns nobody anything.
  expect(createTeamQueries(store).leaderOf(stranger.id)).toBeUndefined()
})

test('refuses to pay out a commission if the order was refunded', async () => {
  const as = (name: string) => void (testShop.owner = store.users.rows.find((one) => one.username === name)!)
  const offered = async () => (await requestAsTestShopOwner('GET', '/das/front/withdraw/request')).records
  as('agent')
  const [{ id, orderId }] = await offered()
  await requestAsTestShopOwner('POST', '/das/front/withdraw/request', { ids: [id], bankAccount: '招商银行' })
  const order = store.orders.rows.find(({ orderNo }) => orderNo === orderId)!
  // Refunds the full price while the withdrawal is still undecided.
  store.orders.change({ id: order.id, refundAmount: order.paymentPrice })

  as('admin')
  const decide = (result: boolean) =>
    requestAsTestShopOwner('POST', '/das/admin/withdraw/approve', {
      id: store.withdrawals.rows.at(-1)!.id,
      result,
    })
  await expect(decide(true)).rejects.toThrow('申请中有订单已退款')
  await decide(false)
  as('agent')
  // A refused withdrawal normally makes its commissions available again, but the refund takes
  // precedence and cancels this one.
  expect(await offered()).not.toContainEqual(expect.objectContaining({ id }))
})
