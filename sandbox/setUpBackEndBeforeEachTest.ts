import { Hono } from 'hono'
import { beforeEach } from 'vitest'
import { createEndpointRegistrars } from './api.ts'
import type { EndpointGroup } from './api.ts'
import * as areas from './areas/index.ts'
import { markOrderPaid } from './areas/orders/trade.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore, type Store } from './store.ts'

const settings = defaultSettings() as unknown as Settings

let app: Hono
export let store: Store
export let testShop: ReturnType<typeof createTestShop>

/** Gives each test of a file its own local back end with new sample data. */
export function setUpBackEndBeforeEachTest(): void {
  beforeEach(() => {
    ;[app, store] = [new Hono(), createStore(settings)]
    const api = createEndpointRegistrars(app, store.access)
    for (const area of Object.values(areas))
      for (const part of Object.values<EndpointGroup>(area)) part(api, store)
    testShop = createTestShop(store)
    // Prevents customers from reaching a higher membership level, because they would get gifts that the tests don't expect.
    for (const level of store.levels.rows) Object.assign(level, { consumeAmount: null, rechargeAmount: null })
  })
}

/**
 * Returns the sample records that the tests use: the shop's owner, milk for 56 yuan, and a customer with a prepaid card and a
 * coupon of 5 yuan.
 */
function createTestShop({ coupons, couponUsers, customers, goods, userCards, users }: Store) {
  const owner = users.rows[1]!
  const milk = goods.rows.find(({ name }) => name.startsWith('高原牧场纯牛奶'))!
  const card = userCards.rows.find(
    (one) => one.shopId === owner.shopId && one.status === 1 && one.remainAmount > 300,
  )!
  const coupon = couponUsers.rows.find(
    ({ userId, couponId, status }) =>
      userId === card.userId && !status && coupons.get(couponId).reduceAmount === 5,
  )!
  return { owner, milk, card, coupon, customer: customers.get(card.userId) }
}

export async function requestAsTestShopOwner(method: string, path: string, body?: object) {
  const { id: uid, shopId } = testShop.owner
  const headers = {
    authorization: `Bearer ${store.access.signIn(testShop.owner).access_token}`,
    'content-type': 'application/json',
    'shop-id': shopId,
    site: settings.tenant_id,
    uid,
  }
  const reply = await app.request(path, { method, headers, body: body && JSON.stringify(body) })
  const { code, msg, data } = await reply.json()
  if (code) throw new Error(msg)
  return data
}

export async function placeTestOrder(quantity: number, fields: object = {}) {
  const { milk, customer } = testShop
  const skus = [{ spuId: milk.id, skuId: milk.skus[0]!.id, quantity }]
  return (
    await requestAsTestShopOwner('POST', '/mall/orderinfo/agentOrder', {
      userId: customer.id,
      skus,
      ...fields,
    })
  ).data
}

export const payOrder = (outTradeNo: string, payment: object = { payType: '3' }) =>
  requestAsTestShopOwner('POST', '/mall/orderinfo/doGo', { outTradeNo, ...payment })

/** Payment by scanning the payment code on the customer's phone. */
export const phonePayment = { payType: '4', authCode: '134567890123456789' }

export const orderFieldsWithTestCoupon = (): { userShopCouponId: string[] } => ({
  userShopCouponId: [testShop.coupon.id],
})

export type PlacedTestOrder = Awaited<ReturnType<typeof placeTestOrder>>

/** Marks an order as paid online with the customer's prepaid card. */
export const markOrderPaidWithCard = ({ id }: PlacedTestOrder, orderStatus: number) =>
  markOrderPaid(store, id, { status: orderStatus, payCardId: testShop.card.id })

/** Requests a refund as the customer and approves it as the shop. */
export async function requestAndGrantRefund(
  { id: orderId, listOrderItem: [item] }: PlacedTestOrder,
  isReturn: boolean,
  fields: object = {},
) {
  const { id: afterSalesId } = store.afterSales.add({
    ...store.afterSales.rows[0],
    shopId: testShop.owner.shopId,
    orderId,
    itemId: item.id,
    afterSalesStatus: isReturn ? 2 : 1,
  })
  const decide = async (path: string, decision: object) => {
    const { requestToken } = await requestAsTestShopOwner('GET', `/mall/afterSales/${afterSalesId}`)
    const body = { afterSalesId, agree: true, ...decision }
    await requestAsTestShopOwner('POST', `/mall/${path}/handler?requestToken=${requestToken}`, body)
  }
  if (isReturn)
    await decide('refundsProduct', { receivedOrNot: true, returnOrNot: true, afterReason: '同意', ...fields })
  await decide('orderrefunds', { refundAmount: item.paymentPrice, amountBackType: 1, ...fields })
}

export const cancelOrder = ({ id }: PlacedTestOrder) =>
  requestAsTestShopOwner('PUT', `/mall/orderinfo/cancel/${id}`)
