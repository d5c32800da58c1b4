import { expect, test } from 'vitest'
import { ask, cancel, openShop, order, settle, store } from '../../openShop.ts'

openShop()

test('what a shop has sold until yesterday comes to one statement', async () => {
  const statements = async () => (await ask('GET', '/mall/orderStatement/list/page')).records
  const { length } = await statements()
  const { orderNo } = await order(1)
  await settle(orderNo)
  expect(await statements()).toHaveLength(length)
  const sale = store.orders.rows.find((one) => one.orderNo === orderNo)!
  // Its customer has it, and never says how he likes it.
  Object.assign(sale, { status: 4, createTime: '2020-01-01 09:00:00' })
  await statements()
  const found = await statements()
  expect(found).toHaveLength(length + 1)
  expect(found[0]).toMatchObject({ orderNum: 1, totalAmount: 55.66, applyStatus: '0' })

  // What goes back to the customer is not paid to the shop.
  sale.status = 1
  await cancel(sale)
  expect((await statements())[0]).toMatchObject({ totalAmount: 0 })
})
