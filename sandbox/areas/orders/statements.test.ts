/*
 * Tests settlement statements through the shop's endpoints and the applications in the office.
 * Requesting the list is itself the step that creates a statement, so the tests first backdate the
 * orders in the store and then request the list.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  phonePayment,
  cancelOrder,
  setUpBackEndBeforeEachTest,
  placeTestOrder,
  testShop,
  payOrder,
  store,
} from '../../setUpBackEndBeforeEachTest.ts'

setUpBackEndBeforeEachTest()

test('creates one settlement statement for completed orders from before today, without cash sales', async () => {
  const statements = async () =>
    (await requestAsTestShopOwner('GET', '/mall/orderStatement/list/page')).records
  const { length } = await statements()
  const [inCash, sale] = [
    store.orders.get((await placeTestOrder(1)).id),
    store.orders.get((await placeTestOrder(1)).id),
  ]
  await payOrder(inCash.orderNo)
  await payOrder(sale.orderNo, phonePayment)
  // Both orders are from today, so neither gets a statement yet.
  expect(await statements()).toHaveLength(length)
  // Status 4: the customer has received the order but hasn't reviewed it.
  for (const one of [inCash, sale]) Object.assign(one, { status: 4, createTime: '2020-01-01 09:00:00' })
  await statements()
  // The second request must not create another statement for an order that already has one.
  const found = await statements()
  expect(found).toHaveLength(length + 1)
  expect(found[0]).toMatchObject({ orderNum: 1, totalAmount: 55.66, applyStatus: '0' })

  // Orders can only be cancelled before the customer has received them, so the status is set back to 1. The statement must no
  // longer contain the amount of this order.
  sale.status = 1
  await cancelOrder(sale)
  expect((await statements())[0]).toMatchObject({ totalAmount: 0 })
})

test('marks orders as settled when their settlement statement is paid', async () => {
  const { id, orderNo } = await placeTestOrder(1)
  await payOrder(orderNo, phonePayment)
  Object.assign(store.orders.get(id), { createTime: '2020-01-01 09:00:00' })
  const [{ id: orderStatementId }] = (
    await requestAsTestShopOwner('GET', '/mall/orderStatement/list/page?size=1')
  ).records
  // Looks up the application again for each call, because a decision files the statement anew with
  // its own admit function.
  const admit = () => store.office.applications.find((one) => one.id === orderStatementId)!.admit()
  // The two checks change applyStatus from 0 to 1 and then from 1 to 2, the only status in which
  // the shop can confirm.
  admit()
  admit()
  const invoice = [{ response: { link: 'https://shop.example/invoice.png' } }]
  await requestAsTestShopOwner('POST', '/mall/orderStatement/confirm', {
    orderStatementId,
    isConfirm: true,
    invoice,
  })
  // Changes the confirmed statement from 3 to 4, which gives its orders the settlement status 3.
  admit()
  const settled = `settlementStatus=3&searchKey=${orderNo}&shopId=${testShop.owner.shopId}`
  expect(
    await requestAsTestShopOwner('GET', `/mall/orderinfo/orderSettlementInfos?${settled}`),
  ).toMatchObject({
    total: 1,
  })
})
