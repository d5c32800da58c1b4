import { expect, test } from 'vitest'
import { backEnd, listOf } from '../../../../tests/backend'

const back = backEnd()

test('an order under way has a driver, and the platform knows its couriers', async () => {
  const { getMotormanInfo, orderlogistics } = await import('./delivery')
  await back.signIn('caterer')
  const [order] = await listOf<{ deliveryOrderSn: string }>('/mall/orderinfo/page', {
    orderType: 7,
    status: 2,
  })
  expect(await getMotormanInfo({ order_sn: order!.deliveryOrderSn })).toMatchObject({
    status: 0,
    data: { phone: '13800000005' },
  })
  expect((await orderlogistics()).data).toContainEqual(expect.objectContaining({ companyCode: 'SF' }))
})

test('a technician pages through the questions that customers have paid for', async () => {
  const { serviceOrderList } = await import('./consultations')
  const { id } = await back.signIn('worker')
  expect((await serviceOrderList({ technician_user_id: id, page: 2, limit: 10 })).data).toMatchObject({
    count: 13,
    list: [{ id: expect.stringMatching(/^\d{19}$/) }, {}, {}],
  })
})

test('a service is written off by whoever has rendered it', async () => {
  const { getOderListToId, getSelfPickupOrder, postOrderinfoDone, serviceUserList } =
    await import('./writeOff')
  const { shopId = '' } = await back.signIn('clerk')
  const [service] = await listOf<{ id: string }>('/mall/orderinfo/page', { shopId, orderType: 2, status: 1 })
  const staff = (await serviceUserList(shopId)).data!
  expect(staff.map(({ nickName }) => nickName)).toEqual(expect.arrayContaining(['陈思思', '林秀英']))
  const by = { verifyUserId: staff[0]!.id, verifyUserName: staff[0]!.nickName, verifyShopId: shopId }
  expect(await postOrderinfoDone(service!.id, by)).toMatchObject({ code: 0 })
  expect(await postOrderinfoDone(service!.id, by)).toMatchObject({ code: 1, msg: '该订单不能核销' })
  expect(await getOderListToId(service!.id)).toMatchObject({ status: 3 })
  expect((await getSelfPickupOrder({ current: 1, size: 20 })).data.records[0]).toMatchObject({
    items: [{ spuPaymentPrice: expect.any(Number) }],
  })
})

test('statements follow from finished orders, and the shopkeeper confirms each once', async () => {
  const api = await import('./statements')
  await back.signIn('owner')
  const page = { current: 1, size: 20 }
  const open = (await api.getOrderStatementPage(page)).data.records.find((one) => one.applyStatus === '2')!
  expect((await api.getOrderStatementDetail(open.id)).data?.orders).toHaveLength(open.orderNum!)
  const invoice = [{ response: { link: '/invoice.png' } }]
  const answer = { orderStatementId: open.id, isConfirm: true, invoice }
  expect(await api.orderStatementConfirm(answer)).toMatchObject({ code: 0 })
  expect(await api.orderStatementConfirm(answer)).toMatchObject({ code: 1 })
  expect((await api.getOrderStatementFinishListPage(page)).code).toBe(0)
})
