import { expect, test } from 'vitest'
import { startBackEnd, loadRecords } from '../../../../tests/backend'

const back = startBackEnd()

test('an order under way has a driver, and the platform knows its couriers', async () => {
  const { getMotormanInfo, orderlogistics } = await import('./delivery')
  await back.signIn('caterer')
  const [order] = await loadRecords<{ deliveryOrderSn: string }>('/mall/orderinfo/page', {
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
