import { expect, test } from 'vitest'
import {
  sendAsOwner,
  phonePayment,
  cancelOrder,
  setUpTestShop,
  placeOrder,
  testShop,
  payOrder,
  store,
} from '../../setUpTestShop.ts'

setUpTestShop()

test('what a shop has sold until yesterday comes to one statement', async () => {
  const statements = async () => (await sendAsOwner('GET', '/mall/orderStatement/list/page')).records
  const { length } = await statements()
  const [inCash, sale] = [
    store.orders.get((await placeOrder(1)).id),
    store.orders.get((await placeOrder(1)).id),
  ]
  await payOrder(inCash.orderNo)
  await payOrder(sale.orderNo, phonePayment)
  expect(await statements()).toHaveLength(length)
  // Their customer has them, and never says how he likes them.
  for (const one of [inCash, sale]) Object.assign(one, { status: 4, createTime: '2020-01-01 09:00:00' })
  await statements()
  const found = await statements()
  expect(found).toHaveLength(length + 1)
  expect(found[0]).toMatchObject({ orderNum: 1, totalAmount: 55.66, applyStatus: '0' })

  // What goes back to the customer is not paid to the shop.
  sale.status = 1
  await cancelOrder(sale)
  expect((await statements())[0]).toMatchObject({ totalAmount: 0 })
})

test('once a statement is paid, its orders are settled', async () => {
  const { id, orderNo } = await placeOrder(1)
  await payOrder(orderNo, phonePayment)
  Object.assign(store.orders.get(id), { createTime: '2020-01-01 09:00:00' })
  const [{ id: orderStatementId }] = (await sendAsOwner('GET', '/mall/orderStatement/list/page?size=1'))
    .records
  const admit = () => store.office.applications.find((one) => one.id === orderStatementId)!.admit()
  admit()
  admit()
  const invoice = [{ response: { link: 'https://shop.example/invoice.png' } }]
  await sendAsOwner('POST', '/mall/orderStatement/confirm', { orderStatementId, isConfirm: true, invoice })
  admit()
  const settled = `settlementStatus=3&searchKey=${orderNo}&shopId=${testShop.owner.shopId}`
  expect(await sendAsOwner('GET', `/mall/orderinfo/orderSettlementInfos?${settled}`)).toMatchObject({
    total: 1,
  })
})
